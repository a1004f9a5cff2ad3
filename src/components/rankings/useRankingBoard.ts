import { computed, onScopeDispose, ref, shallowRef, watch } from 'vue'
import { useLoginGate } from '@/composables/useLoginGate'
import { newestOnly } from '@/services/newestOnly'
import { userApi, type Balance, type UserCenter } from '@/services/profile/userApi'
import { walletRankingApi } from '@/services/rankings/api'
import type { RankingAnswer, RankingRecord } from '@/services/rankings/records'
import { entriesOf, fieldsOf } from '@/services/values/fields'
import type { RankingBoardConfig, RankingRow } from './boards'

interface Board {
  rows: RankingRow[]
  mine: RankingRow | null
  rankDate: NonNullable<RankingAnswer['rankDate']>
}

const emptyBoard: Board = { rows: [], mine: null, rankDate: {} }

/** One ranking, which is only there while a reward is offered for it. The config is asked anew at each load. */
export function useRankingBoard(config: () => RankingBoardConfig) {
  const gate = useLoginGate()
  const { authenticated } = gate
  const begin = newestOnly()
  const board = shallowRef(emptyBoard)
  const center = shallowRef<Pick<Balance, 'total_tavlo' | 'amount'>>({})
  const pageLoading = ref(true)
  const activityStarted = ref(false)
  const rankingError = ref('')
  let wasLoaded = false

  async function load(): Promise<void> {
    wasLoaded = true
    const isNewest = begin()
    board.value = emptyBoard
    center.value = {}
    pageLoading.value = true
    activityStarted.value = false
    rankingError.value = ''
    if (authenticated.value) void loadCenter(isNewest)
    try {
      await loadBoard(config(), isNewest)
    } catch {
      if (isNewest()) rankingError.value = '榜单加载失败，请重试'
    }
    if (isNewest()) pageLoading.value = false
  }

  async function loadBoard({ type, request, normalizeRows }: RankingBoardConfig, isNewest: () => boolean) {
    const { data: reward } = await walletRankingApi.rewardInfo({ type })
    if (!isNewest() || !reward) return
    activityStarted.value = true
    const { data } = await request()
    if (isNewest()) board.value = readBoard(data, normalizeRows)
  }

  /** The ranking is worth showing without it. */
  async function loadCenter(isNewest: () => boolean): Promise<void> {
    const answer = await userApi.center().catch(() => undefined)
    if (answer && isNewest()) center.value = balanceOf(answer.data)
  }

  watch(authenticated, () => wasLoaded && load())
  onScopeDispose(begin)

  return {
    ...gate,
    podium: computed(() => board.value.rows.slice(0, 3)),
    list: computed(() => board.value.rows.slice(3)),
    mine: computed(() => (authenticated.value ? board.value.mine : null)),
    centerInfo: computed(() => (authenticated.value ? center.value : {})),
    rankDate: computed(() => board.value.rankDate),
    pageLoading,
    activityStarted,
    rankingError,
    emptyText: computed(() => (activityStarted.value ? '暂无榜单数据' : '奖励活动未启动')),
    load,
  }
}

function readBoard(answer: RankingAnswer | null, normalizeRows: RankingBoardConfig['normalizeRows']): Board {
  const { all, data, list, owner, rankDate } = answer ?? {}
  const rowsOf = (records: (RankingRecord | null)[] | null | undefined) =>
    normalizeRows(entriesOf(records).filter(({ user }) => user))
  return { rows: rowsOf(all ?? data ?? list), mine: rowsOf([owner ?? null])[0] ?? null, rankDate: rankDate ?? {} }
}

function balanceOf(answer: UserCenter | null) {
  const { balance, total_tavlo, amount }: UserCenter = fieldsOf(answer)
  return { total_tavlo: balance?.total_tavlo ?? total_tavlo, amount: balance?.amount ?? amount }
}
