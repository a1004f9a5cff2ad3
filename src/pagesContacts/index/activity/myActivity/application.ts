import type { StateTone } from '@/components/ui/AppState.vue'
import type { ActivityApplication } from '@/services/activities/records'
import { toText } from '@/services/values/fields'

/** What the member's own sign-ups are looked through for, beside a region, in the server's words. */
export interface ApplicationFilter {
  sortBy: string
  sortOrder: string
  title: string
  /** A tab's. */
  status: number
  channel: string
  data_type: string
}

export const clearedFilter: Readonly<ApplicationFilter> = {
  sortBy: 'id',
  sortOrder: 'desc',
  title: '',
  status: 4,
  channel: '',
  data_type: '',
}

export const tabs = [
  { value: 4, label: '待支付' },
  { value: 0, label: '待审核' },
  { value: 1, label: '已通过' },
  { value: 2, label: '未通过' },
  { value: 3, label: '已取消' },
]

interface State {
  text: string
  tone: StateTone
}

const states: Record<string, State> = {
  0: { text: '审核中', tone: 'waiting' },
  1: { text: '通过', tone: 'passed' },
  2: { text: '不通过', tone: 'refused' },
  3: { text: '已取消', tone: 'over' },
}
const payments: Record<string, State> = {
  no_pay: { text: '待付款', tone: 'waiting' },
  pay_wait_audit: { text: '支付审核中', tone: 'waiting' },
}

export function stateOf({ status, order }: ActivityApplication): State | undefined {
  const state = toText(status)
  return state === '4' ? payments[order?.pay_status ?? ''] : states[state]
}

export function isToPay({ status, order }: ActivityApplication): boolean {
  return toText(status) === '4' && order?.pay_status === 'no_pay'
}
