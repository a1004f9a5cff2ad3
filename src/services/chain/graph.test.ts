import { describe, expect, it } from 'vitest'
import type { ChainPageMember } from './api'
import {
  buildChainTree,
  buildChainUserNode,
  mergeChainPage,
  type ChainGraph,
  type ChainPageRequest,
} from './graph'

const empty: ChainGraph = { nodes: [], links: [] }
const member = (id: number, ids: number[] = [], page = {}): ChainPageMember => ({
  id,
  name: `M${id}`,
  child: { data: ids.map((child) => ({ id: child, name: `M${child}` })), ...page },
})
const namesOf = ({ nodes }: ChainGraph) => nodes.map(({ name }) => name)

/** A chain of member 1, whose people 2 and 3 were read; member 2 was read too. */
const owner: ChainPageRequest = { userId: 1, depth: 0, page: 1 }
const branch: ChainPageRequest = { userId: 2, nodeId: 'user:1/2', depth: 1, page: 1 }
const chain = mergeChainPage(empty, owner, member(1, [2, 3], { current_page: 1, last_page: 2 }))

describe('a page of a chain', () => {
  it('hangs people, and buttons for those behind them, on whom they came through', () => {
    expect(namesOf(chain)).toEqual(['M1', 'M2', '展开', 'M3', '展开', '更多'])
    expect(chain.links.map(({ source, target }) => `${source} → ${target}`)).toEqual([
      'user:1 → user:1/2',
      'user:1/2 → more:user:1/2',
      'user:1 → user:1/3',
      'user:1/3 → more:user:1/3',
      'user:1 → more:user:1',
    ])
    expect(chain.nodes.at(-1)).toMatchObject({ userId: '1', nodeId: 'user:1', depth: 0, nextPage: 2 })
  })

  it.each<[string, ChainGraph, ChainPageRequest, Parameters<typeof mergeChainPage>[2], string[]]>([
    ['nobody', empty, owner, [], []],
    ['nothing', empty, owner, null, []],
    ['an owner without people', empty, { ...owner, userId: '1' }, [member(1)], ['M1']],
    [
      'the last page, with one who is there already',
      chain,
      { ...owner, nodeId: 'user:1', page: 2 },
      member(1, [3, 4], { current_page: 2, last_page: 2 }),
      ['M1', 'M2', '展开', 'M3', '展开', 'M4', '展开'],
    ],
    [
      'a page that does not say which it is',
      chain,
      { ...owner, nodeId: 'user:1', page: 2 },
      member(1, [], { last_page: 3 }),
      ['M1', 'M2', '展开', 'M3', '展开', '更多'],
    ],
    [
      'a member who is reached twice',
      chain,
      branch,
      [member(9), member(2, [3])],
      ['M1', 'M2', 'M3', '展开', '更多', '二度_M3', '展开'],
    ],
    ['a branch that ends', chain, branch, [], ['M1', 'M2', 'M3', '展开', '更多']],
    ['a member without people', chain, branch, { id: 2 }, ['M1', 'M2', 'M3', '展开', '更多']],
    ['a branch that is not there', chain, { ...branch, nodeId: 'user:1/8' }, member(2, [5]), namesOf(chain)],
    [
      'the third degree, where it ends',
      buildChainTree([{ id: 1, name: 'M1', child: [{ id: 2, name: 'M2', child: [{ id: 3, name: 'M3' }] }] }]),
      { userId: 3, nodeId: 'user:1/2/3', depth: 2, page: 1 },
      member(3, [4]),
      ['M1', 'M2', '二度_M3', '三度_M4'],
    ],
  ])('brings %s', (_, graph, request, data, names) => {
    expect(namesOf(mergeChainPage(graph, request, data))).toEqual(names)
  })

  it('of somebody else is refused', () => {
    expect(() => mergeChainPage(chain, branch, [member(7)])).toThrow(
      '链路接口返回的用户与所选分支不一致',
    )
  })
})

it('reads a whole chain, however deep, without members that have no id', () => {
  const deepest = { id: 5, name: 'M5' }
  const tree = [{ id: 1, name: 'M1', child: [{ name: '?' }, { id: 2, child: [{ id: 3, child: [{ id: 4, child: [deepest] }] }] }] }]
  const graph = buildChainTree(tree)
  expect(namesOf(graph)).toEqual(['M1', 'Tavlo用户', '二度_Tavlo用户', '三度_Tavlo用户', 'M5'])
  expect(graph.links).toHaveLength(4)
  expect(buildChainTree(null)).toEqual(empty)
})

it('shows whom the server names twice below one member once, as the chart fails otherwise', () => {
  const graph = buildChainTree([{ id: 1, name: 'M1', child: [{ id: 2, name: 'M2' }, { id: '2', name: 'M2' }] }])
  expect(namesOf(graph)).toEqual(['M1', 'M2'])
  expect(graph.links).toHaveLength(1)
})

it.each([
  ['https://media.oss-cn-north.storage.example/a.png', /^image:\/\/https:.*a\.png\?x-oss-process=.*circle/],
  ['https://pictures.example/a.png', /^image:\/\/https:\/\/pictures\.example\/a\.png$/],
  ['', /^circle$/],
])('draws the picture %j', (icon, symbol) => {
  expect(buildChainUserNode({ id: 'a/b', icon }, 0)).toMatchObject({
    id: 'user:a%2Fb',
    symbol: expect.stringMatching(symbol),
  })
})
