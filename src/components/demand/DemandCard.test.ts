import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { copyText } from '@/services/copyText'
import { normalizeDemand, type DemandRecord } from '@/services/demands/records'
import DemandCard from './DemandCard.vue'

vi.mock('@/services/tracking/autoTrack')
vi.mock('@/services/copyText', () => ({ copyText: vi.fn() }))

const demand: DemandRecord = {
  id: 1,
  user_id: 7,
  user: { id: 7, name: '林', city: '深圳市', area: '南山区' },
  title: '找茶罐',
  content: '要密封',
  tags: ['找货源'],
  businesses: { industry: '茶叶茶具', contacts: '林', contact_number: '13800000000' },
  locations: { province: '广东', city: '广州市', area: '天河区' },
  content_like_data: [{ user_id: 4, user: { id: 4, name: '陈' } }],
  comment: [{ id: 2, content: '有', user: { id: 5, name: '黄' }, reply_comment: [{ id: 3, content: '好', user: { id: 7, name: '林' } }] }],
}

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

const show = (changes: DemandRecord = {}, { memberId = '9', editable = false } = {}) =>
  mount(DemandCard, { props: { item: normalizeDemand({ ...demand, ...changes }, memberId), editable } })

it.each<[string, DemandRecord, object, string[]]>([
  ['another member', {}, {}, ['看名片', '直聊', '点赞', '评论', '分享']],
  ['its author', {}, { memberId: '7' }, ['点赞', '评论', '分享']],
  ['its author’s own list', {}, { memberId: '7', editable: true }, ['点赞', '编辑']],
  ['readers of an account that shares nothing', { operate_user: { type: 4 } }, {}, ['看名片', '直聊', '点赞', '评论']],
])('offers %s what they can do', (_, changes, viewer, expected) => {
  const known = ['看名片', '直聊', '点赞', '评论', '分享', '编辑']
  const buttons = show(changes, viewer).findAll('button:not([aria-hidden])')
  const names = buttons.map((button) => button.attributes('aria-label') ?? button.text())
  expect(names.filter((name) => known.includes(name))).toEqual(expected)
})

it('names the place by its district where there is no address', () => {
  expect(show().get('.card-place').text()).toContain('广州市·天河区')
})

it.each([
  ['below their home', {}, ['家乡：深圳·南山区', '茶行']],
  ['below their name where nobody knows their home', { city: '', area: '' }, ['茶行']],
])('names the company of its author %s', (_, home, expected) => {
  const card = show({ user: { ...demand.user, ...home }, company: { company_name: '茶行' } })
  expect(card.findAll('.line').map((line) => line.text())).toEqual(expected)
})

it.each([
  ['.title', '找茶罐\n标签：找货源\n地区：广东省广州市\n行业类型：茶叶茶具\n联系人：林\n联系电话：13800000000\n要密封', 'openDetail'],
  ['.identity', '姓名：林\n职位：\n家乡：深圳·南山区\n公司：', 'viewUser'],
])('copies on a long press of %s, and opens only on a tap', async (place, text, event) => {
  const card = show()
  await card.get(place).trigger('touchstart')
  vi.advanceTimersByTime(500)
  await card.get(place).trigger('touchend')
  await card.get(place).trigger('click')
  expect(copyText).toHaveBeenLastCalledWith(text)
  expect(card.emitted(event)).toBeUndefined()

  vi.advanceTimersByTime(1000)
  await card.get(place).trigger('click')
  expect(card.emitted(event)).toHaveLength(1)
})

it('answers the comment that is tapped, and opens nothing else', async () => {
  const card = show()
  await card.findAll('.comments > li')[1]!.trigger('click')
  expect(card.emitted('comment')).toMatchObject([[{ item: { id: 1 }, comment: { id: 3, userName: '林' } }]])
  expect(card.emitted('openDetail')).toBeUndefined()
})
