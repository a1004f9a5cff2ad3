import { mount, type VueWrapper } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { dragByMouse } from '@/shell/testing'
import AppSwipeAction from './AppSwipeAction.vue'

vi.mock('@/services/tracking/autoTrack')

const taps = vi.fn()
const rows: VueWrapper[] = []

beforeEach(() => {
  taps.mockReset()
  vi.spyOn(HTMLElement.prototype, 'offsetWidth', 'get').mockReturnValue(116)
})
afterEach(() => rows.splice(0).forEach((row) => row.unmount()))

function open() {
  const wrapper = mount(AppSwipeAction, { slots: { default: () => '朋友' }, attrs: { onClick: taps }, attachTo: document.body })
  rows.push(wrapper)
  const row = wrapper.get('.row')
  const touch = (name: string, x: number, y = 0) =>
    row.trigger(name, { touches: [{ clientX: 300 + x, clientY: 300 + y }] })
  async function swipe(x: number, y = 0): Promise<void> {
    await touch('touchstart', 0)
    await touch('touchmove', x, y)
    await touch('touchend', x, y)
  }
  return { wrapper, row, touch, swipe, isOpen: () => row.classes('open') }
}

it.each([
  [-69, 0, false],
  [-70, 0, true],
  [-300, 0, true],
  [100, 0, false],
  [-80, 100, false],
])('moved by %i, %i pixels is open: %s', async (x, y, expected) => {
  const { swipe, isOpen } = open()
  await swipe(x, y)
  expect(isOpen()).toBe(expected)
})

it('opens by a mouse too, without a click on the row', () => {
  const { row, isOpen } = open()
  dragByMouse(row.element, -100, 0)
  return vi.waitFor(() => expect([isOpen(), taps.mock.calls.length]).toEqual([true, 0]))
})

it('goes back when the browser takes the touch to scroll', async () => {
  const { touch, row, isOpen } = open()
  await touch('touchstart', 0)
  await touch('touchmove', -100)
  expect(row.attributes('style')).toContain('translateX(-100px)')
  await touch('touchcancel', -100)
  expect([isOpen(), row.attributes('style')]).toEqual([false, undefined])
})

it('closes with the next touch on any row, which does nothing else', async () => {
  const [first, second] = [open(), open()]
  await first.swipe(-100)
  await second.swipe(0)
  await second.row.trigger('click')
  expect([first.isOpen(), taps.mock.calls.length]).toEqual([false, 0])
  await second.swipe(0)
  await second.row.trigger('click')
  expect(taps).toHaveBeenCalledOnce()
})

it('closes when its button is pressed', async () => {
  const { wrapper, swipe, isOpen } = open()
  await swipe(-100)
  await wrapper.get('button').trigger('click')
  expect([isOpen(), wrapper.emitted('action'), taps.mock.calls.length]).toEqual([false, [[]], 0])
})
