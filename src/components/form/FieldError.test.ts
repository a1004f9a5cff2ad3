import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { defineComponent, h, reactive } from 'vue'
import AppFormRow from './AppFormRow.vue'
import { pageKey } from '@/shell/pages/page'
import { toastState } from '@/shell/toast'
import { useFieldFault } from '@/composables/useFieldFault'

it('shows what it tells at the field, until that is changed', async () => {
  const comeIntoView = vi.spyOn(Element.prototype, 'scrollIntoView')
  const form = reactive({ name: '', tags: [] as string[] })
  let send = () => false
  const Form = defineComponent(() => {
    const { faults, tellFault } = useFieldFault(form)
    send = () => !tellFault(form.tags.length ? undefined : ['tags', '请选择标签'])
    return () => [
      h(AppFormRow, { label: '姓名', error: faults.value.name }),
      h(AppFormRow, { label: '标签', error: faults.value.tags }),
    ]
  })
  const [name, tags] = mount(Form, { global: { provide: { [pageKey as symbol]: { ready: true } } } }).findAllComponents(AppFormRow)

  for (const times of [1, 2]) {
    expect(send()).toBe(false)
    await flushPromises()
    expect(toastState.toast.value?.text).toBe('请选择标签')
    expect(comeIntoView).toHaveBeenCalledTimes(times)
  }
  expect(tags!.text()).toContain('请选择标签')
  expect(name!.text()).toBe('姓名')

  form.name = '周敏'
  await flushPromises()
  expect(tags!.text()).toContain('请选择标签')
  form.tags.push('客户')
  await flushPromises()
  expect(tags!.text()).not.toContain('请选择标签')
  form.tags.pop()
  await flushPromises()
  expect(tags!.text()).not.toContain('请选择标签')
  form.tags.push('老乡')
  expect(send()).toBe(true)
})

it('shows all that it is told at once, each until its own field is changed', async () => {
  const form = reactive({ name: '', place: '' })
  const { faults, tellFault } = useFieldFault(form)
  expect(tellFault(undefined, ['name', '姓名不能为空'], ['place', '请选择详细地址'])).toBe(true)
  await flushPromises()
  expect(toastState.toast.value?.text).toBe('姓名不能为空')
  expect(faults.value).toEqual({ name: '姓名不能为空', place: '请选择详细地址' })
  form.name = '周敏'
  await flushPromises()
  expect(faults.value).toEqual({ place: '请选择详细地址' })
})
