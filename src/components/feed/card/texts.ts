import { feeText } from '@/services/activities/fee'
import type { FeedCard } from '@/services/feed/cards'
import { withoutSeconds } from '@/services/values/dates'
import { placeNames } from '@/services/values/places'
import { labelledLines, type LabelledLine } from '@/services/values/texts'

/** What a card says in lines with labels, to read or to copy. */

export function headerText(card: FeedCard): string {
  const { headerType, author, job, company, companyAddress, hometown } = card
  if (headerType === 'user') {
    return labelledLines([
      ['姓名', author],
      ['职位', job],
      ['家乡', hometown],
      ['公司', company],
      ['公司地址', companyAddress],
    ])
  }
  return labelledLines([
    [headerType === 'branch' ? '分会' : '商会', author],
    ['会长', card.userName],
    ['职位', card.organizationJob],
    ['地址', card.organizationAddress || hometown],
  ])
}

export function activityText(card: FeedCard): string {
  return labelledLines([['活动标题', card.title], ...activityLines(card)])
}

export function activityLines({ activity, location }: FeedCard): LabelledLine[] {
  const { beginAt, endAt, applyEndAt, number } = activity
  const days = [beginAt, endAt].map((time) => time.slice(0, 10))
  return [
    ['活动时间', beginAt && endAt ? days.join(' 至 ') : ''],
    ['报名截止时间', withoutSeconds(applyEndAt)],
    ['活动人数', number],
    ['参与费用', feeText(activity)],
    ['活动位置', location],
  ]
}

/** Empty lines are left out. */
export function demandLines({ business }: Pick<FeedCard, 'business'>): LabelledLine[] {
  const lines: LabelledLine[] = [
    ['地区', business.locationText],
    ['行业类型', business.industry],
    ['联系人', business.contacts],
    ['联系电话', business.contactNumber],
  ]
  return lines.filter(([, value]) => value)
}

export function demandTags({ business, tags }: Pick<FeedCard, 'business' | 'tags'>): string[] {
  const { industry, province, city } = business
  return [industry, ...tags, placeNames(province, city).join(' · ')].filter(Boolean)
}
