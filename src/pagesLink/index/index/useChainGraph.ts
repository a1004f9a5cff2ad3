import { onScopeDispose, ref, shallowRef } from 'vue'
import { linkApi } from '@/services/chain/api'
import { buildLinkGraphOption } from '@/services/chain/chart'
import {
  buildChainTree,
  isMoreNode,
  mergeChainPage,
  type ChainGraph,
  type ChainPageRequest,
} from '@/services/chain/graph'
import { feedback } from '@/services/feedback/feedback'
import { reportScopedError } from '@/services/tracking/appMonitor'
import type { GraphChartOption } from '@/shell/widgets/graphChart'
import { openProfile } from './chainActions'

interface ChainOwner {
  id: string
  /** It is the member's own chain. */
  isOwn: boolean
}

/** Smaller chains of one's own come whole. */
const relationsForPages = 80
const pageLimit = 50

/** The paths by which people came to each other, read further where the member taps. */
export function useChainGraph(owner: ChainOwner, isActive: () => boolean) {
  const state = ref<'idle' | 'loading' | 'rendering' | 'empty' | 'ready' | 'error'>('idle')
  let graph: ChainGraph = { nodes: [], links: [] }
  /** What is drawn: the last graph stays while it is read further, but not after a failure. */
  const option = shallowRef<GraphChartOption>()
  const isLoadingMore = ref(false)
  let isClosed = false
  onScopeDispose(() => (isClosed = true))

  function show(loaded: ChainGraph): void {
    graph = loaded
    option.value = loaded.nodes.length ? buildLinkGraphOption(loaded) : undefined
    state.value = option.value ? 'rendering' : 'empty'
  }

  async function load(): Promise<void> {
    if (state.value === 'loading' || state.value === 'rendering') return
    if (graph.nodes.length) return show(graph)
    state.value = 'loading'
    try {
      show(await readChain(owner))
    } catch (error) {
      fail(error)
    }
  }

  function fail(error: unknown): void {
    option.value = undefined
    state.value = 'error'
    reportScopedError(error, 'chain.graph')
  }

  async function loadMore(request: ChainPageRequest): Promise<void> {
    if (isLoadingMore.value) return
    isLoadingMore.value = true
    try {
      show(await withPage(graph, request))
    } catch {
      if (!isClosed && isActive()) feedback.toast('加载失败，请点击节点重试')
    }
    isLoadingMore.value = false
  }

  async function tap(id: string): Promise<void> {
    const node = graph.nodes.find((candidate) => candidate.id === id)
    if (!node || !isActive()) return
    if (!isMoreNode(node)) return openProfile(node.userId)
    const { userId, nodeId, depth, nextPage: page } = node
    await loadMore({ userId, nodeId, depth, page })
  }

  return {
    state,
    option,
    isLoadingMore,
    load,
    tap,
    fail,
    drawn: () => (state.value = 'ready'),
  }
}

async function readChain({ id, isOwn }: ChainOwner): Promise<ChainGraph> {
  const { data: count } = await linkApi.checkNumber(id)
  if (isOwn && count != null && Number(count) < relationsForPages) {
    return buildChainTree((await linkApi.relationList({ user_id: id })).data)
  }
  return withPage({ nodes: [], links: [] }, { userId: id, depth: 0, page: 1 })
}

async function withPage(graph: ChainGraph, request: ChainPageRequest): Promise<ChainGraph> {
  const { userId, page, depth } = request
  const { data } = await linkApi.queryList(userId, { page, type: depth || 1, limit: pageLimit })
  return mergeChainPage(graph, request, data)
}
