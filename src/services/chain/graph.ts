import { applyOssProcess } from '@/services/media/imageUrls'
import { nameOf } from '@/services/people/names'
import { entriesOf, firstPresent, toNumber, toText, type Id } from '@/services/values/fields'
import type { ChainMember, ChainPageMember, ChainTreeMember } from './api'

/** People and the lines between them, as the chart draws them. */
export interface ChainGraph {
  nodes: ChainGraphNode[]
  links: ChainGraphLink[]
}

/** From who referred to who was referred, by the ids of their nodes. */
export interface ChainGraphLink {
  source: string
  target: string
}

/** One member at one place: whoever came through two members stands under both. */
interface ChainUserNode {
  id: string
  userId: string
  /** 0 for the owner of the chain. */
  depth: number
  name: string
  symbol: string
}

/** A button below a member that loads more of their people. */
interface ChainMoreNode extends ChainUserNode {
  /** The member's node. */
  nodeId: string
  nextPage: number
  symbolSize: [width: number, height: number]
  label: { position: 'inside'; color: string; fontSize: number }
}

export type ChainGraphNode = ChainUserNode | ChainMoreNode

export const isMoreNode = (node: ChainGraphNode): node is ChainMoreNode => 'nextPage' in node

export const degreeLabels = ['', '一度', '二度', '三度']

const deepest = degreeLabels.length - 1
const roundFace = 'image/resize,m_fill,w_160,h_160/circle,r_80/format,png'

export function buildChainUserNode(member: ChainMember, depth: number, parentId = ''): ChainUserNode {
  const userId = toText(member.id)
  const degree = depth > 1 ? degreeLabels[depth] : undefined
  return {
    id: `${parentId ? `${parentId}/` : 'user:'}${encodeURIComponent(userId)}`,
    userId,
    depth,
    name: (degree ? `${degree}_` : '') + nameOf(member),
    symbol: member.icon ? `image://${applyOssProcess(member.icon, roundFace)}` : 'circle',
  }
}

export function buildChainMoreNode({ id, userId, depth }: ChainUserNode, nextPage: number): ChainMoreNode {
  return {
    id: moreIdOf(id),
    nodeId: id,
    userId,
    depth,
    nextPage,
    name: nextPage === 1 ? '展开' : '更多',
    symbol: 'roundRect',
    symbolSize: [48, 30],
    label: { position: 'inside', color: '#fff', fontSize: 11 },
  }
}

const moreIdOf = (nodeId: string) => `more:${nodeId}`

const hasId = ({ id }: ChainMember) => firstPresent(id) !== undefined

/** The graph of a chain that came whole. The chart can't draw two nodes with one id. */
export function buildChainTree(members: ChainTreeMember[] | null): ChainGraph {
  const graph: ChainGraph = { nodes: [], links: [] }
  const known = new Set<string>()
  const add = (list: ChainTreeMember['child'], parent?: ChainUserNode): void => {
    for (const member of entriesOf(list).filter(hasId)) {
      const node = buildChainUserNode(member, parent ? parent.depth + 1 : 0, parent?.id)
      if (known.has(node.id)) continue
      known.add(node.id)
      graph.nodes.push(node)
      if (parent) graph.links.push({ source: parent.id, target: node.id })
      add(member.child, node)
    }
  }
  add(members)
  return graph
}

/** Asks for the people of one member; the owner of the chain has no node yet. */
export interface ChainPageRequest {
  userId: Id
  nodeId?: string
  depth: number
  page: number
}

export function mergeChainPage(
  graph: ChainGraph,
  request: ChainPageRequest,
  data: ChainPageMember | ChainPageMember[] | null | undefined,
): ChainGraph {
  const members = entriesOf(Array.isArray(data) ? data : [data])
  const member = members.find(({ id }) => toText(id) === toText(request.userId))
  if (!member && members.length) throw new Error('链路接口返回的用户与所选分支不一致')

  const known = graph.nodes.find(({ id }) => id === request.nodeId)
  const anchor = known ?? (member && !request.nodeId ? buildChainUserNode(member, 0) : undefined)
  if (!anchor) return graph

  const oldMore = moreIdOf(anchor.id)
  const nodes = new Map(graph.nodes.map((node) => [node.id, node]))
  const links = graph.links.filter(({ target }) => target !== oldMore)
  nodes.delete(oldMore)
  nodes.set(anchor.id, anchor)

  function add(node: ChainGraphNode, parent: ChainUserNode): void {
    nodes.set(node.id, node)
    links.push({ source: parent.id, target: node.id })
  }

  const { data: rows, current_page, last_page } = member?.child ?? {}
  for (const row of entriesOf(rows).filter(hasId)) {
    const node = buildChainUserNode(row, anchor.depth + 1, anchor.id)
    if (nodes.has(node.id)) continue
    add(node, anchor)
    if (node.depth < deepest) add(buildChainMoreNode(node, 1), node)
  }
  const page = toNumber(current_page) || request.page
  if (page < toNumber(last_page)) add(buildChainMoreNode(anchor, page + 1), anchor)
  return { nodes: [...nodes.values()], links }
}
