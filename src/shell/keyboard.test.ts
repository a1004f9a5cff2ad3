import { beforeEach, expect, it, vi } from 'vitest'
import { keepScaleWhileTyping, onKeyboardChange, type KeyboardState } from './keyboard'

const view = Object.assign(new EventTarget(), { offsetTop: 0, height: 700, scale: 1 })
const field = document.createElement('textarea')
const heard: KeyboardState[] = []
const nothing = { top: 0, bottom: 0 }
const closed = { height: 0, hidden: nothing }

/** The window's height, and what can be seen of it. */
function resize(innerHeight: number, height: number, { offsetTop = 0, scale = 1 } = {}): void {
  Object.assign(window, { innerHeight })
  Object.assign(view, { height, offsetTop, scale }).dispatchEvent(new Event('resize'))
}

beforeEach(() => {
  vi.stubGlobal('visualViewport', view)
  document.body.append(field)
  field.blur()
  resize(700, 700)
  const stop = onKeyboardChange((state) => heard.push(state))
  field.focus()
  return stop
})

it.each([
  ['iOS lays it over the window', [700, 400], {}, { height: 300, hidden: { top: 0, bottom: 300 } }],
  ['iOS has moved the page up a part of the way', [700, 400], { offsetTop: 100 }, { height: 300, hidden: { top: 100, bottom: 200 } }],
  ['Android shrinks the window', [400, 400], {}, { height: 300, hidden: nothing }],
  ['only a bar of the browser has come', [640, 640], {}, closed],
  ['the member has magnified the page', [700, 350], { scale: 2 }, closed],
] as const)('knows the keyboard when %s', (_, [height, visible], place, expected) => {
  resize(height, visible, place)
  expect(heard.at(-1)).toEqual(expected)
})

it('takes a turned phone for what it is', () => {
  Object.assign(window, { innerWidth: window.innerWidth + 1 })
  resize(320, 320)
  expect(heard.at(-1)).toEqual(closed)
})

it.each([
  ['iOS', 'width=device-width, maximum-scale=1'],
  ['Android', 'width=device-width'],
])('keeps %s from magnifying the page for small texts', (os, expected) => {
  document.head.innerHTML = '<meta name="viewport" content="width=device-width">'
  vi.stubGlobal('CSS', { supports: (property: string) => os === 'iOS' && property === '-webkit-touch-callout' })
  keepScaleWhileTyping()
  expect(document.querySelector('meta')!.content).toBe(expected)
})
