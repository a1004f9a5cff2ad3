import { mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import { chat } from '@/chat'
import ImMessageContent from '@/components/chat/ImMessageContent.vue'
import { feedback } from '@/services/feedback/feedback'
import { navigation } from '@/services/navigation'
import { openLocation } from '@/shell/map/location'
import AppImBusinessCardMessage from './AppImBusinessCardMessage.vue'

vi.mock('@/services/tracking/autoTrack')
vi.mock('@/shell/map/location')

/** What a tap led to: a page with its parameters, a place, or what the member was told. */
const outcome = vi.fn()

beforeEach(() => {
  outcome.mockReset()
  vi.spyOn(navigation, 'push').mockImplementation(async (...page) => outcome(...page))
  vi.spyOn(feedback, 'toast').mockImplementation((text) => outcome(text))
  vi.mocked(openLocation).mockImplementation((place) => outcome(place))
  Object.assign(chat, { files: { provider: 'aliyun', urlOf: async (source: string) => source } })
})

const place = { name: '', address: '东风路1号', latitude: '23.1', longitude: '113.2' }
const card = '/pagesUser/card/myCard'
const profile = '/pagesHome/index/my'
const goods = '/pagesGoods/goodsDetail'
const elsewhere = '/pagesUser/setting/deactivate'

it.each<[string, unknown, unknown[]]>([
  ['location', place, [{ latitude: 23.1, longitude: 113.2, name: '东风路1号', address: '东风路1号' }]],
  ['location', { ...place, latitude: '' }, ['位置信息无效']],
  ['location', null, ['位置信息无效']],
  ['business-card', { version: 2, userId: '3', share_code: 'a&b' }, [card, { share_code: 'a&b' }]],
  ['business-card', { version: 2, userId: '3', path: `${card}?share_code=a` }, ['名片信息无效']],
  ['business-card', { version: 1, userId: '3', path: `${card}?id=3` }, [`${card}?id=3`]],
  ['business-card', { version: 1, userId: '3', path: elsewhere }, [profile, { id: '3' }]],
  ['business-card', { userId: 3 }, [profile, { id: '3' }]],
  ['business-card', { version: 1, path: elsewhere }, ['名片信息无效']],
  ['goods-card', { goodsId: 7, path: `${goods}?id=8` }, [`${goods}?id=8`]],
  ['goods-card', { goodsId: 7, path: `${elsewhere}?${goods}` }, [goods, { id: '7' }]],
  ['goods-card', 'nonsense', ['商品信息无效']],
])('opens a %s that holds %j', async (type, body, expected) => {
  await mount(ImMessageContent, { props: { msg: { type, body } } }).get('button').trigger('click')
  expect(outcome.mock.calls).toEqual([expected])
})

it('opens no card that is only shown', async () => {
  const props = { msg: { body: { userId: '3' } }, interactive: false }
  await mount(AppImBusinessCardMessage, { props }).get('button').trigger('click')
  expect(outcome).not.toHaveBeenCalled()
})

it.each<[string | undefined, unknown, string]>([
  ['business-card', { name: '林晓彤', company: '半亩花田', position: '总经理' }, '林晓彤半亩花田·总经理个人名片'],
  ['business-card', {}, 'Tavlo用户查看个人名片个人名片'],
  ['goods-card', { title: '茶', price: 0 }, '茶¥0'],
  ['goods-card', { description: '新茶', price: '' }, '商品详情新茶'],
  ['location', {}, '共享位置'],
  ['red-envelope', '恭喜发财', '恭喜发财'],
  ['red-envelope', { sum: 8 }, '[暂不支持的消息：red-envelope]'],
  [undefined, ' ', '[暂不支持的消息：未知类型]'],
  ['text', 8, '8'],
  ['file', null, '未命名文件?'],
  ['file', { name: '报价单\u202efdp.apk' }, '报价单fdp.apk?'],
  ['history', { msgList: 'nonsense' }, '聊天记录聊天记录'],
  ['history', { msgList: [{ type: 'pay-notify', body: '收款' }] }, '聊天记录Tavlo用户：[消息]聊天记录'],
  ['order', null, '订单消息暂时无法查看详情'],
])('writes a %s that holds %j', (type, body, text) => {
  const message = mount(ImMessageContent, { props: { msg: { type, body } } })
  expect(message.text().replace(/\s/g, '')).toBe(text)
  expect(message.classes()).toContain(`msg-${type}`)
})

/** Can't be made a text. */
const hostile = { toString: 1, valueOf: 1 }

it.each<[string, unknown]>([
  ['text', hostile],
  ['image', { url: hostile }],
  ['userinfo-card', { user_id: hostile }],
  ['business-card', { name: hostile }],
])('names a %s whose body breaks what draws it', async (type, body) => {
  const message = mount(ImMessageContent, { props: { msg: { type, body } } })
  await nextTick()
  expect(message.text()).toBe(`[暂不支持的消息：${type}]`)
})

it.each<[string, unknown, string]>([
  ['text', hostile, ''],
  ['text', 8, '8'],
  ['constructor', '', '[消息]'],
  ['rich-text', [{ name: 'b', children: [{ type: 'text', text: '好' }] }, nested(9000)], '好'],
])('tells of a %s that holds something else in a few words', (type, body, note) => {
  expect(chat.messages.noteOf({ type, body })).toBe(note)
})

function nested(levels: number): unknown {
  let node: unknown = { type: 'text', text: '深' }
  for (let level = 0; level < levels; level++) node = { name: 'b', children: [node] }
  return node
}
