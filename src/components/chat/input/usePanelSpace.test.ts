/*
 * Follows the lower edge of the input bar while a panel and the keyboard take turns below it. The
 * keyboard is a plain reactive object that the tests move by hand, and fake timers stand for the
 * wait for a keyboard that may not come.
 */
import { effectScope, reactive } from 'vue'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { usePanelSpace } from './usePanelSpace'

const screen = 800
/**
 * The greatest height differs from the 280 used below, so a panel of the wrong height would move
 * the bar.
 */
const keyboard = reactive({ keyboardHeight: 0, keyboardMaxHeight: 300 })
let scope = effectScope()
let panel: ReturnType<typeof usePanelSpace>
/** From the screen's top to the bar's lower edge. */
const bar = () => screen - keyboard.keyboardHeight - panel.space.value

beforeEach(() => {
  vi.useFakeTimers()
  keyboard.keyboardHeight = 0
  scope = effectScope()
  panel = scope.run(() => usePanelSpace(keyboard))!
})
afterEach(() => {
  scope.stop()
  vi.useRealTimers()
})

// With the keyboard at 280 the panel takes that height but needs no space; once the keyboard is
// gone, its space is 280. The second take changes nothing. The keyboard returns within the 600
// milliseconds, so when the wait ends and the panel leaves, its space is already 0.
it('leaves the bar in its place while a panel and the keyboard change places', () => {
  const places: number[] = []
  const steps = [
    () => (keyboard.keyboardHeight = 280),
    panel.take,
    () => (keyboard.keyboardHeight = 0),
    panel.take,
    panel.leaveToKeyboard,
    () => vi.advanceTimersByTime(300),
    () => (keyboard.keyboardHeight = 280),
    () => vi.advanceTimersByTime(1000),
  ]
  for (const step of steps) {
    step()
    places.push(bar())
  }
  expect(new Set(places)).toEqual(new Set([screen - 280]))
  expect(panel.slides.value).toBe(false)
})

it('slides the bar where no keyboard moves it, and lets it down when none comes', () => {
  panel.take()
  // No keyboard was open, so its greatest height counts: 800 - 300 = 500.
  expect([bar(), panel.slides.value]).toEqual([500, true])
  panel.leaveToKeyboard()
  vi.advanceTimersByTime(1000)
  // No keyboard came within 600 milliseconds, so the panel has left and the bar is down at 800.
  expect([bar(), panel.slides.value]).toEqual([screen, true])
})
