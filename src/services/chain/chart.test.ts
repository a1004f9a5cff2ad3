import { expect, it } from 'vitest'
import { buildLinkGraphOption, layoutChainRings } from './chart'
import { mergeChainPage, type ChainGraph } from './graph'

const people = (from: number, count: number) =>
  Array.from({ length: count }, (_, index) => ({ id: from + index, name: '会员' }))

/** So many people came through the owner, and as many through the first of those. */
function chainOf(size: number): ChainGraph {
  const owner = { id: 1, child: { data: people(2, size), last_page: 2 } }
  const graph = mergeChainPage({ nodes: [], links: [] }, { userId: 1, depth: 0, page: 1 }, owner)
  const branch = { userId: 2, nodeId: 'user:1/2', depth: 1, page: 1 }
  return mergeChainPage(graph, branch, { id: 2, child: { data: people(1000, size) } })
}

it('gives each of three hundred people room for their name and button', () => {
  const placed = layoutChainRings(chainOf(150).nodes)
  const faces = placed.filter((node) => !('nextPage' in node))
  expect(faces).toHaveLength(301)
  expect(faces[0]).toMatchObject({ x: 0, y: 0 })
  const tooNear = faces.filter((one, index) =>
    faces.slice(0, index).some(({ x, y }) => Math.abs(one.x - x) < 48 && Math.abs(one.y - y) < 60),
  )
  expect(tooNear).toEqual([])
  // Three screens in each direction.
  expect(Math.max(...placed.map(({ x, y }) => Math.hypot(x, y)))).toBeLessThan(1300)
})

it('leaves people where they are when more come through somebody', () => {
  const before = chainOf(80)
  const request = { userId: 3, nodeId: 'user:1/3', depth: 1, page: 1 }
  const after = mergeChainPage(before, request, { id: 3, child: { data: people(2000, 20) } })
  const placesIn = ({ nodes }: ChainGraph) =>
    new Map(layoutChainRings(nodes).map(({ id, x, y }) => [id, [x, y]]))
  const now = placesIn(after)
  for (const [id, place] of placesIn(before)) if (now.has(id)) expect(now.get(id)).toEqual(place)
})

it.each([
  [60, 'force'],
  [61, 'none'],
])('lets a graph of %d nodes sort itself out: %s', (size, layout) => {
  const nodes = Array.from({ length: size }, (_, index) => ({
    id: index ? `user:1/${index}` : 'user:1',
    userId: `${index}`,
    depth: Math.min(index, 1),
    name: '',
    symbol: 'circle',
  }))
  expect(buildLinkGraphOption({ nodes, links: [] }).series.layout).toBe(layout)
})
