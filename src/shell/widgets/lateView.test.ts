import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { h, ref } from 'vue'
import { toastState } from '../toast'
import { lateView } from './lateView'

it('opens with the next tap what could not be loaded with the first', async () => {
  const load = vi.fn().mockRejectedValueOnce(new Error('Failed to fetch')).mockResolvedValue(() => '地图')
  const isOpen = ref(true)
  const View = lateView(load, () => (isOpen.value = false))
  const host = mount(() => isOpen.value && h(View), { global: { config: { errorHandler: () => {} } } })
  await flushPromises()
  expect(isOpen.value).toBe(false)
  expect(toastState.toast.value?.text).toBe('打开失败，请检查网络后重试')

  isOpen.value = true
  await flushPromises()
  expect(host.text()).toBe('地图')
})
