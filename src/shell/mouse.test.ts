import { afterEach, expect, it, vi } from 'vitest'
import { touchByMouse } from './mouse'
import { dragByMouse } from './testing'

afterEach(() => document.body.replaceChildren())

it.each([
  ['a drag, which follows no link', 40, ['touchstart 300', 'touchmove 340', 'touchend']],
  ['a click, however the hand trembles', 4, ['touchstart 300', 'touchmove 304', 'touchend', 'click']],
])('tells of %s', async (_, distance, expected) => {
  const told: string[] = []
  const area = document.createElement('div')
  const link = area.appendChild(document.createElement('button'))
  document.body.append(area)
  area.addEventListener('pointerdown', touchByMouse)
  for (const type of ['touchstart', 'touchmove', 'touchend']) {
    area.addEventListener(type, (event) => {
      const [touch] = (event as TouchEvent).touches
      told.push(touch ? `${type} ${touch.clientX}` : type)
    })
  }
  link.addEventListener('click', () => told.push('click'))
  dragByMouse(link, distance, 0)
  expect(told).toEqual(expected)

  await vi.waitFor(() => {
    told.length = 0
    link.click()
    expect(told).toEqual(['click'])
  })
})
