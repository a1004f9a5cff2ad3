import { computed, onScopeDispose, ref, shallowRef } from 'vue'
import { feedback } from '@/services/feedback/feedback'
import { newestOnly } from '@/services/newestOnly'
import { givenNameOf } from '@/services/people/names'
import type { Balance } from '@/services/profile/userApi'
import { walletRankingApi } from '@/services/rankings/api'
import type { LedgerRecord } from '@/services/rankings/records'
import { toPage } from '@/services/request/pages'
import { firstPresent, type Id } from '@/services/values/fields'
import { isolated } from '@/services/values/texts'
import { store } from '@/store'
import { currencies, type Currency } from './currencies'
import { maskWalletName, toLedgerEntry, type LedgerEntry } from './ledger'
import { useClientPagedList } from './useClientPagedList'

/** How much somebody has, and where it came from. Without an id it is the reader's own. */
export function useWallet(currency: Currency, memberId: Id = '') {
  const { unit, ledger, totals } = currencies[currency]
  const balance = shallowRef<Balance | null>()
  /** Missing until it is read. */
  const otherName = ref<string>()

  const title = computed(() => {
    const { center, profile } = store.state.user
    const name = memberId ? otherName.value : givenNameOf(center, profile)
    if (name) return `${isolated(maskWalletName(name))} 的${unit}`
    return memberId ? '' : `我的${unit}`
  })
  const total = computed(() => firstPresent(...totals.map((field) => balance.value?.[field])) ?? '--')

  async function readBalance(): Promise<Balance | null | undefined> {
    if (!memberId) {
      const { data } = await walletRankingApi.balanceDetail()
      return data?.balance ?? data
    }
    const { data } = await walletRankingApi.otherUser(memberId)
    otherName.value = givenNameOf(data) || '会员'
    return data?.balance
  }

  async function readEntries(): Promise<LedgerEntry[]> {
    const { data } = await walletRankingApi.balanceRecords({ is_rmb: ledger, is_limit: 0, user_id: memberId })
    return toPage<LedgerRecord>(data).items.map((record) => toLedgerEntry(record, `${unit}记录`))
  }

  const begin = newestOnly()
  onScopeDispose(begin)

  const entries = useClientPagedList(async () => {
    const isNewest = begin()
    const [newBalance, rows] = await Promise.allSettled([readBalance(), readEntries()])
    if (isNewest()) showBalance(newBalance, rows.status === 'fulfilled')
    if (rows.status === 'rejected') throw rows.reason
    return rows.value
  })

  /** Coins are as good as money: what they add up to is shown only with the entries that tell why. */
  function showBalance(answer: PromiseSettledResult<Balance | null | undefined>, hasEntries: boolean): void {
    if (answer.status === 'fulfilled') {
      if (hasEntries || currency === 'points') balance.value = answer.value
    }
    // Where the entries are missing too, their list says so.
    else if (hasEntries) feedback.failure(answer.reason, '加载失败')
  }

  return { title, total, entries }
}
