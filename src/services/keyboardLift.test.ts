import { expect, it } from 'vitest'
import { keyboardLift } from './keyboardLift'

it.each([
  ['rests while the keyboard is closed', { keyboardHeight: 0, windowHeight: 700 }, 0],
  ['rises above a keyboard over the window', { keyboardHeight: 300, windowHeight: 700 }, 300],
  ['stays where the window has shrunk by as much', { keyboardHeight: 300, windowHeight: 400 }, 0],
  ['rises by what the window has not made room for', { keyboardHeight: 300, windowHeight: 600 }, 200],
  ['rises less above the tab bar', { keyboardHeight: 300, windowHeight: 700, spaceBelow: 50 }, 250],
  ['rests while it slides in', { keyboardHeight: 0, windowHeight: 700, spaceBelow: -56 }, 0],
  ['never sinks', { keyboardHeight: 40, windowHeight: 700, spaceBelow: 50 }, 0],
  ['knows a window that has grown', { keyboardHeight: 300, windowHeight: 750 }, 300],
])('%s', (_, place, lift) => {
  expect(keyboardLift({ restingHeight: 700, ...place })).toBe(lift)
})
