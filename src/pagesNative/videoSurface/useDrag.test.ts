/*
 * Runs one upward drag through useDrag and a real tap gesture, to check that the video follows the
 * finger and that the swipe is still heard.
 */
import { expect, it, vi } from 'vitest'
import { createTapGesture } from './tapGesture'
import { useDrag } from './useDrag'

function touch(type: string, y: number): TouchEvent {
  const touches = [{ screenX: 100, screenY: y }]
  // Must be cancelable, or touchmove would not call preventDefault.
  return Object.assign(new Event(type, { cancelable: true }), { touches, changedTouches: touches }) as never
}

it('moves the video with the finger, and leaves the browser nothing to scroll', () => {
  const swipe = vi.fn()
  const { offset, listeners } = useDrag(createTapGesture({ single: vi.fn(), double: vi.fn(), swipe }), () => 'a')
  listeners.touchstart(touch('touchstart', 400))
  const move = touch('touchmove', 300)
  listeners.touchmove(move)
  // From 400 to 300 makes -100.
  expect([offset.value, move.defaultPrevented]).toEqual([-100, true])
  listeners.touchend(touch('touchend', 300))
  expect([offset.value, swipe.mock.calls]).toEqual([0, [['a', 'next']]])
})
