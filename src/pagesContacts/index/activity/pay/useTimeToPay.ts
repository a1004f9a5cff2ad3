import { computed, onScopeDispose, ref } from 'vue'
import { serverTime } from '@/services/request/serverClock'
import { formatDuration, parseDate } from '@/services/values/dates'

/** Milliseconds from the order to its end. */
const timeToPay = 30 * 60_000

/** Counts the time down in which an order can be paid. */
export function useTimeToPay() {
  const left = ref(0)
  let timer: ReturnType<typeof setInterval> | undefined

  function start(created_at: string): void {
    clearInterval(timer)
    const end = parseDate(created_at).getTime() + timeToPay
    const count = () => {
      left.value = Math.max(end - serverTime(), 0) || 0
      if (!left.value) clearInterval(timer)
    }
    timer = setInterval(count, 1000)
    count()
  }

  onScopeDispose(() => clearInterval(timer))

  const text = computed(() =>
    left.value ? `支付剩余时间 ${formatDuration(left.value / 1000)}` : '已经超过支付时间',
  )
  return { isInTime: computed(() => left.value > 0), text, start }
}
