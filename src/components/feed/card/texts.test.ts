import { expect, it } from 'vitest'
import { toFeedCard } from '@/services/feed/cards'
import type { ContentRecord } from '@/services/feed/records'
import { activityText, demandTags, headerText } from './texts'

const user = { name: '林', city: '广州市', company: { job_name: '店主', company_name: '茶行' } }
const branch_info = { id: 3, title: '天河分会', president: [{ job: '会长' }], city: '广州市' }
const { title: _, ...unnamed } = branch_info

it.each<[ContentRecord, string[]]>([
  [{ user }, ['姓名：林', '职位：店主', '家乡：广州', '公司：茶行', '公司地址：']],
  [{ user, branch_info }, ['分会：天河分会', '会长：林', '职位：会长', '地址：广州']],
  [{ user, commerce_club_info: { ...unnamed, address: '体育西路' } }, ['商会：林', '会长：林', '职位：会长', '地址：体育西路']],
])('tells who published %j', (record, lines) => {
  expect(headerText(toFeedCard(record)).split('\n')).toEqual(lines)
})

it.each<[ContentRecord['activity'], string, string]>([
  [{ data_type: 1, price: 9 }, '参与费用：免费', '活动时间：'],
  [{ data_type: '2' }, '参与费用：AA', '活动时间：'],
  [{ data_type: 3, price: 0 }, '参与费用：0/人', '活动时间：'],
  [
    { begin_at: '2026-03-14 14:00:00', end_at: '2026-03-15 17:00:00' },
    '参与费用：',
    '活动时间：2026-03-14 至 2026-03-15',
  ],
  [{ begin_at: '2026-03-14 14:00:00' }, '参与费用：', '活动时间：'],
])('tells of an activity with %j', (terms, fee, time) => {
  const activity = { ...terms, apply_end_at: '2026-03-12T18:00:00', number: 60 }
  const card = toFeedCard({ data_type: 'activity', title: '年会', activity, locations: { city: '广州' } })
  expect(activityText(card).split('\n')).toEqual([
    '活动标题：年会',
    time,
    '报名截止时间：2026-03-12 18:00',
    '活动人数：60',
    fee,
    '活动位置：广州',
  ])
})

it('tags a demand with its line of business and its place', () => {
  const card = toFeedCard({ businesses: { industry: '餐饮' }, tags: ['月结'], locations: { city: '广州' } })
  expect(demandTags(card)).toEqual(['餐饮', '月结', '广州'])
})
