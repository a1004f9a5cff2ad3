import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import AppWheelPopup from './AppWheelPopup.vue'

vi.mock('@/services/tracking/autoTrack')

const sizes = ['小', '中', '大'].map((text, index) => ({ text, value: index + 1 }))

async function open(chosen?: (number | string)[], columns = [sizes]) {
  const wrapper = mount(AppWheelPopup, { props: { title: '尺寸', columns }, attachTo: document.body })
  wrapper.vm.open(chosen)
  await flushPromises()
  const confirm = wrapper.findAll('button').find((button) => button.text() === '确认')!
  return { wrapper, confirm, line: () => wrapper.get('[aria-selected="true"]') }
}

it('starts at the chosen option, whose id may be a text, and turns with the arrow keys', async () => {
  const { wrapper, confirm, line } = await open(['2'])
  expect(line().text()).toBe('中')
  await line().trigger('keydown', { key: 'ArrowDown' })
  await flushPromises()
  expect(line().text()).toBe('大')
  await confirm.trigger('click')
  await flushPromises()
  expect(wrapper.emitted('confirm')).toEqual([[[sizes[2]]]])
  expect(wrapper.emitted('visibility-change')).toEqual([[true], [false]])
  wrapper.unmount()
})

it('starts at the first option without a choice, also when the options come later', async () => {
  const { wrapper, confirm } = await open([''], [[]])
  expect(confirm.attributes()).toHaveProperty('disabled')
  await wrapper.setProps({ columns: [sizes] })
  await confirm.trigger('click')
  await flushPromises()
  expect(wrapper.emitted('confirm')).toEqual([[[sizes[0]]]])
  wrapper.unmount()
})
