import { demandLines } from '@/components/feed/card/texts'
import type { DemandItem } from '@/services/demands/records'
import { labelledLines } from '@/services/values/texts'

/** What a long press on a demand copies. */

export function factsText(item: DemandItem): string {
  const tags = item.tags.length ? labelledLines([['标签', item.tags.join('、')]]) : ''
  return [item.title, tags, labelledLines(demandLines(item)), item.content].filter(Boolean).join('\n')
}

export function personText({ author, job, hometown, company }: DemandItem): string {
  return labelledLines([
    ['姓名', author],
    ['职位', job],
    ['家乡', hometown],
    ['公司', company],
  ])
}
