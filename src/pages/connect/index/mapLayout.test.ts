import { expect, it } from 'vitest'
import { layoutConnectMap } from './mapLayout'

const page = (width: number, height: number, isFull = false) =>
  layoutConnectMap({ width, height }, 44, isFull)

it.each([
  ['a tall phone', 375, 762, 395],
  ['a small phone, whose list keeps its room', 375, 617, 339],
  ['a tablet', 768, 974, 535],
])('divides the page of %s', (_, width, height, panelTop) => {
  expect(page(width, height)).toMatchObject({ panelTop, mapHeight: panelTop + 20 })
})

it('gives the whole page to a full map, and offers the way back', () => {
  const { panelTop, mapHeight, tools } = page(375, 617, true)
  expect([panelTop, mapHeight]).toEqual([617, 617])
  expect(tools.map(({ label }) => label)).toEqual(['放大地图', '缩小地图', '收起全屏地图'])
})

it('keeps the tools between the bar and the panel of a very low page', () => {
  const { panelTop, tools } = page(375, 420)
  const edges = tools.map(({ background }) => parseFloat(background.top))
  expect(edges[0]).toBeGreaterThanOrEqual(44 + 46)
  expect(edges.at(-1)! + parseFloat(tools.at(-1)!.background.height)).toBeLessThanOrEqual(panelTop - 8)
})
