import { toText } from '@/services/values/fields'
import type { LabelledLine } from '@/services/values/texts'
import type { ActivityItem } from './records'

/** How many may come, where and when. */
export function activityFacts({
  activity,
  displayAddress,
}: Pick<ActivityItem, 'activity' | 'displayAddress'>): LabelledLine[] {
  const { number, beginAt, endAt } = activity
  return [
    ['活动人数', toText(number) && `${number}人`],
    ['活动位置', displayAddress],
    ['活动时间', daysText(beginAt, endAt)],
  ]
}

/** "2026-05-01 至 2026-05-03", as far as it is known. */
function daysText(...times: string[]): string {
  return times
    .filter(Boolean)
    .map((time) => time.slice(0, 10))
    .join(' 至 ')
}
