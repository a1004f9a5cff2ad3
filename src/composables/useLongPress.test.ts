import { mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { h } from 'vue'
import { useLongPress } from './useLongPress'

let press: ReturnType<typeof useLongPress>
let unmount: () => void
const copy = vi.fn()

beforeEach(() => {
  vi.useFakeTimers()
  copy.mockReset()
  const area = mount({ setup: () => ((press = useLongPress()), () => null) })
  unmount = () => area.unmount()
})

const moveTo = (clientY: number) =>
  press.move({ touches: [{ clientX: 5, clientY }] } as unknown as TouchEvent)

it('takes a finger that trembles for one that rests', () => {
  press.start(copy)
  for (const place of [40, 47, 33, 42]) moveTo(place)
  vi.advanceTimersByTime(500)
  expect(copy).toHaveBeenCalledOnce()
})

it('takes a finger that rests for a long press, and the click after it for no tap', () => {
  press.start(copy)
  vi.advanceTimersByTime(499)
  expect(copy).not.toHaveBeenCalled()
  vi.advanceTimersByTime(1)
  expect(copy).toHaveBeenCalledOnce()

  vi.advanceTimersByTime(2000)
  expect(press.shouldSkipClick()).toBe(true)
  press.end()
  expect(press.shouldSkipClick()).toBe(true)
  vi.advanceTimersByTime(100)
  expect(press.shouldSkipClick()).toBe(false)
})

it.each([
  ['lifts', () => press.end()],
  ['moves', () => [0, 11].forEach(moveTo)],
  ['was on an area that is gone', () => unmount()],
])('does nothing when the finger %s before that', (_, stop) => {
  press.start(copy)
  vi.advanceTimersByTime(400)
  stop()
  vi.advanceTimersByTime(1000)
  expect(copy).not.toHaveBeenCalled()
  expect(press.shouldSkipClick()).toBe(false)
})

it('follows a finger on the area that it watches, and keeps the menu of the phone away', async () => {
  const setup = () => {
    const listeners = useLongPress().listeners(copy)
    return () => h('p', listeners)
  }
  const area = mount({ setup })
  await area.trigger('touchstart')
  const menu = new PointerEvent('contextmenu', { pointerType: 'touch', cancelable: true })
  area.element.dispatchEvent(menu)
  expect([menu.defaultPrevented, copy.mock.calls]).toEqual([true, []])

  await area.trigger('touchend')
  vi.advanceTimersByTime(500)
  expect(copy).not.toHaveBeenCalled()
  await area.trigger('touchstart')
  vi.advanceTimersByTime(500)
  expect(copy).toHaveBeenCalledOnce()
})

it('lets no tap reach what the press has opened, when the finger leaves', async () => {
  const leave = () => {
    const end = new Event('touchend', { cancelable: true })
    area.element.dispatchEvent(end)
    return end.defaultPrevented
  }
  const setup = () => {
    const listeners = useLongPress().listeners(copy)
    return () => h('p', listeners)
  }
  const area = mount({ setup })
  await area.trigger('touchstart')
  expect(leave()).toBe(false)
  await area.trigger('touchstart')
  vi.advanceTimersByTime(500)
  expect(leave()).toBe(true)
})

it('answers a right click, by the innermost area alone, unless it meets marked text', async () => {
  const copyAll = vi.fn()
  const setup = () => {
    const press = useLongPress()
    return () => h('article', press.listeners(copyAll), [h('p', press.listeners(copy), '供应链')])
  }
  const area = mount({ setup }, { attachTo: document.body })
  const text = area.get('p').element
  const rightClick = () =>
    text.dispatchEvent(new PointerEvent('contextmenu', { pointerType: 'mouse', cancelable: true, bubbles: true }))
  rightClick()
  document.getSelection()!.selectAllChildren(area.element)
  const keepsMenu = rightClick()
  expect([copy.mock.calls.length, copyAll.mock.calls.length, keepsMenu]).toEqual([1, 0, true])
})
