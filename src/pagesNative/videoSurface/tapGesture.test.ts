/*
 * Plays touches and clicks against createTapGesture on a fake clock and compares what it reports.
 * Each row of the table is a list of steps, run in order on a gesture of its own, with the calls
 * expected in the end. The waits and distances lie right at the limits of the gesture, so a change
 * of a limit shows up here.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { createTapGesture } from './tapGesture'

type Point = [x: number, y: number]
type Step = (gesture: ReturnType<typeof createTapGesture>) => void

// The clock has to drive both setTimeout and performance.now, since the gesture measures with
// both.
beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

function touches(...points: Point[]): TouchEvent {
  const all = points.map(([screenX, screenY]) => ({ screenX, screenY }))
  return { touches: all, changedTouches: all } as unknown as TouchEvent
}

const wait = (milliseconds: number): Step => () => void vi.advanceTimersByTime(milliseconds)
const down = (key = 'a'): Step => (gesture) => gesture.touchStart(key, touches([100, 300]))
/**
 * Offsets count from where down put the finger, not from the last move.
 */
const move = (x: number, y: number): Step => (gesture) => gesture.touchMove(touches([100 + x, 300 + y]))
const up = (x = 0, y = 0, key = 'a'): Step => (gesture) => gesture.touchEnd(key, touches([100 + x, 300 + y]))
/** The end of a tap that the app doesn't count. */
const strayUp: Step = (gesture) =>
  gesture.touchEnd('a', Object.assign(touches([100, 300]), { defaultPrevented: true }))
const click: Step = (gesture) => gesture.click('a')
const secondFinger: Step = (gesture) => gesture.touchMove(touches([100, 300], [200, 300]))
/**
 * Takes 80 ms, well below the 400 ms at which a press is too long for a tap.
 */
const tap = [down(), wait(80), up()]

// Some rows sit on an edge: 349 ms is one short of the 350 after which a single tap counts, a move
// of 12 pixels is still a tremor and 13 is not, and a swipe needs 50, so 49 gives nothing. The
// swipe to the side goes 50 across and 60 down, and 60 is not more than 1.2 times 50. A click 300
// ms after a touch is its echo; one after 701 ms counts by itself.
it.each<[string, Step[], string[]]>([
  ['a tap', [...tap, wait(350)], ['single a']],
  ['a tap that may become a double one', [...tap, wait(349)], []],
  ['the second half of a double tap that has brought the video', [down(), strayUp, wait(1000)], []],
  ['two quick taps', [...tap, wait(200), ...tap, wait(1000)], ['double a']],
  ['two slow taps', [...tap, wait(360), ...tap, wait(360)], ['single a', 'single a']],
  ['three quick taps', [...tap, ...tap, ...tap, wait(1000)], ['double a', 'single a']],
  ['a tap with the click that browsers add', [...tap, wait(300), click, wait(1000)], ['single a']],
  ['a late click', [...tap, wait(701), click, wait(350)], ['single a', 'single a']],
  ['a click of a mouse', [click, wait(350)], ['single a']],
  ['a long press', [down(), wait(401), up(), wait(1000)], []],
  ['a tremor', [down(), move(12, 0), up(0, 12), wait(350)], ['single a']],
  ['a small move', [down(), up(0, -49), wait(1000)], []],
  ['a small move and back', [down(), move(0, 13), up(), wait(1000)], []],
  ['a swipe up', [down(), move(0, -30), up(0, -50)], ['next a']],
  ['a slow swipe down', [down(), wait(900), up(20, 80)], ['previous a']],
  ['a swipe to the side', [down(), up(50, 60), wait(1000)], []],
  ['a swipe after a tap', [...tap, down(), move(0, -30), up(0, -90), wait(1000)], ['next a']],
  ['a second finger', [down(), secondFinger, up(0, -90), wait(1000)], []],
  ['a touch that the phone takes over', [down(), (gesture) => gesture.touchCancel(), up(), wait(1000)], []],
  ['a touch on two videos', [down('a'), up(0, -90, 'b'), wait(1000)], []],
  ['taps on two videos', [...tap, down('b'), up(0, 0, 'b'), wait(1000)], ['single b']],
  ['a tap on what is gone', [...tap, (gesture) => gesture.reset(), wait(1000)], []],
])('hears %s', (_, steps, heard) => {
  const calls: string[] = []
  const gesture = createTapGesture({
    single: (key) => calls.push(`single ${key}`),
    double: (key) => calls.push(`double ${key}`),
    swipe: (key, direction) => calls.push(`${direction} ${key}`),
  })
  // Nothing is awaited: the fake clock fires the timers within the wait steps.
  steps.forEach((step) => step(gesture))
  expect(calls).toEqual(heard)
})
