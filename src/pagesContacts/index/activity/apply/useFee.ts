import { computed, ref, shallowRef } from 'vue'
import type { useBusy } from '@/composables/useBusy'
import { activityApi } from '@/services/activities/api'
import type { ActivityTerms } from '@/services/feed/records'
import { firstPresent, toNumber, toText } from '@/services/values/fields'
import { deductionOf, isFree } from './deduction'

/** What an activity costs the member, whose points can pay for a part of it. */
export function useFee(id: string, { isBusy, run }: ReturnType<typeof useBusy>) {
  const terms = shallowRef<ActivityTerms>({})
  const isForFree = computed(() => isFree(terms.value.price ?? ''))
  /** What is left to pay, as the server counts it. */
  const price = ref('')
  const deduction = shallowRef({ points: 0, yuan: 0 })
  const isDeducting = ref(false)
  const pointsGiven = computed(() => (isDeducting.value ? deduction.value.points : 0))

  async function load(newTerms: ActivityTerms): Promise<void> {
    terms.value = newTerms
    const { balance, rule } = (await activityApi.balanceDetail()).data ?? {}
    const points = toNumber(firstPresent(balance?.total_tavlo, balance?.tavlo))
    const pointsPerYuan = toNumber(firstPresent(rule?.[0]?.value) ?? 1)
    deduction.value = deductionOf(newTerms, points, pointsPerYuan)
    if (!isForFree.value) await readPrice()
  }

  async function readPrice(): Promise<void> {
    const { data } = await activityApi.applyCharge({ content_id: id, tavlo_val: String(pointsGiven.value) })
    price.value = toText(firstPresent(data?.pay_price, terms.value.price))
  }

  async function toggleTavloValue(): Promise<void> {
    if (isBusy.value) return
    isDeducting.value = !isDeducting.value
    const isCounted = await run(readPrice, '金额试算失败')
    if (!isCounted) isDeducting.value = !isDeducting.value
  }

  return { isForFree, price, deduction, isDeducting, pointsGiven, load, toggleTavloValue }
}
