import { flushPromises, mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { dragByMouse } from '../testing'
import WheelView from './WheelView.vue'

const options = ['甲', '乙', '丙'].map((text, value) => ({ text, value }))

async function roll(line: Element): Promise<void> {
  for (const deltaY of [100, 100, 100, -100, 100]) {
    line.dispatchEvent(new WheelEvent('wheel', { deltaY, bubbles: true }))
    await flushPromises()
  }
}

it.each([
  ['dragged', (line: Element) => dragByMouse(line, 0, -88)],
  ['turned by its wheel', roll],
])('follows a mouse that is %s', async (_, move) => {
  const wheel = mount(WheelView, {
    props: { columns: [options], modelValue: [0], 'onUpdate:modelValue': (values) => wheel.setProps({ modelValue: values }) },
    attachTo: document.body,
  })
  await flushPromises()
  await move(wheel.get('li').element)
  wheel.vm.settle()
  await flushPromises()
  expect(wheel.props('modelValue')).toEqual([2])
  wheel.unmount()
})
