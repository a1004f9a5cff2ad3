import { mount, type VueWrapper } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { reactive } from 'vue'
import { copyText } from '@/services/copyText'
import { toFeedCard } from '@/services/feed/cards'
import { openTopic } from '@/services/feed/open'
import type { ContentRecord } from '@/services/feed/records'
import { shownLocation } from '@/shell/map/location'
import { previewImages } from '@/shell/media/preview'
import { store } from '@/store'
import FeedContentCard from './FeedContentCard.vue'

vi.mock('@/services/tracking/autoTrack')
vi.mock('@/services/copyText', () => ({ copyText: vi.fn() }))
vi.mock('@/services/feed/open', () => ({ openTopic: vi.fn() }))
vi.mock('@/shell/media/preview', () => ({ previewImages: vi.fn() }))

const picture = 'https://pictures.example/a.jpg'
const place = { city: '广州', address: '北京路', latitude: '23.1', longitude: '113.2' }
const author = { id: 7, name: '林', company: { company_name: '茶行', job_name: '店主' } }
const post: ContentRecord = { id: 1, user: author, content: '新茶到了', is_my_collect: 0 }
const comment = { id: 2, content: '好', user: { id: 4, name: '陈' } }
const activity: ContentRecord = {
  ...post,
  data_type: 'activity',
  cover: picture,
  like_number: 5,
  activityApplyUsers: [{ id: 3 }],
}

beforeEach(() => {
  vi.clearAllMocks()
  vi.useFakeTimers()
  shownLocation.value = undefined
  store.commit('session/SET_SESSION', { userId: '9' })
})

afterEach(() => {
  vi.useRealTimers()
  store.commit('session/CLEAR_SESSION')
})

type Card = VueWrapper<InstanceType<typeof FeedContentCard>>

function show(changes: ContentRecord = {}, props: object = {}): Card {
  const item = reactive(toFeedCard({ ...post, ...changes }))
  return mount(FeedContentCard, { props: { item, ...props } })
}

/** The innermost element with this text. */
const named = (card: Card, name: string) =>
  card.findAll('*').findLast((element) => element.text() === name)

const tap = (card: Card, name: string) => named(card, name)!.trigger('click')

it.each<[string, ContentRecord, string[]]>([
  ['somebody new', {}, ['我的人脉', '打招呼']],
  ['somebody in the own book', { is_my_collect: 1 }, ['看名片', '打招呼']],
  ['the member', { user: { id: 9 } }, []],
  ['an account with the number of a member', { user: null, operate_user: { id: 8 } }, []],
  ['an activity', { ...activity, status_str: '待支付' }, ['分享', '待支付']],
])('offers for %s what can be done', (_, changes, labels) => {
  const buttons = show(changes).findAll('header .buttons button')
  expect(buttons.map((button) => button.text())).toEqual(labels)
})

it.each<[string, ContentRecord, string]>([
  ['a member', {}, '林店主'],
  ['a member who has told nothing yet', { user: { id: 7 } }, 'Tavlo用户'],
  ['an account', { user: null, operate_user: { name: 'Tavlo学习', type: 3 } }, 'Tavlo学习Tavlo学习官方账号'],
])('introduces %s', (_, changes, text) => {
  expect(show(changes).get('.identity').text().replace(/家乡.*|\s/g, '')).toBe(text)
})

it.each<[string, ContentRecord, string, string, object]>([
  ['the author', {}, '林店主', 'viewUser', { id: 7, headerType: 'user', userType: 1 }],
  ['an account', { user: null, operate_user: { id: 8, name: '官方' } }, '官方', 'viewUser', { id: 8, userType: 2 }],
  ['the text', {}, '新茶到了', 'openDetail', { id: 1 }],
  ['a demand', { data_type: 'businesses', title: '采购' }, '采购', 'openDetail', { id: 1 }],
  ['an activity', { ...activity, title: '年会' }, '年会', 'openActivityDetail', { id: 1 }],
  ['who signed up', activity, '1人已报名', 'activityParticipants', { id: 1 }],
  ['goods', { user_goods: { id: 5, title: '红茶' } }, '红茶', 'openGoods', { id: 5 }],
  ['a question about goods', { user_goods: { id: 5 } }, '咨询', 'goodsConsult', { id: 5 }],
  ['somebody who likes it', { content_like_data: [{ user: { id: 4, name: '陈' } }] }, '陈', 'viewUser', { id: 4 }],
  ['who commented', { comment: [comment] }, '陈', 'viewUser', { id: 4 }],
  ['a comment', { comment: [comment] }, '：好', 'comment', { item: { id: 1 }, comment: { id: 2 } }],
])('tells its page of a tap on %s, and of nothing else', async (_, changes, name, event, payload) => {
  const card = show(changes)
  await tap(card, name)
  const { click: _click, ...told } = card.emitted()
  expect(told).toMatchObject({ [event]: [[payload]] })
  expect(Object.keys(told)).toEqual([event])
})

it('opens no detail of a kind that has none', async () => {
  const card = show({ data_type: 'poll' })
  await tap(card, '新茶到了')
  expect(card.emitted('openDetail')).toBeUndefined()
})

it('copies on a long press, and takes the click that ends it for no tap', async () => {
  const card = show({ content: '#茶#新茶到了' })
  const text = card.get('.card-text p')
  await text.trigger('touchstart')
  vi.advanceTimersByTime(500)
  await text.trigger('touchend')
  expect(copyText).toHaveBeenCalledWith('#茶#新茶到了')
  await text.trigger('click')
  await card.get('a').trigger('click')
  expect([card.emitted('openDetail'), vi.mocked(openTopic).mock.calls]).toEqual([undefined, []])

  vi.advanceTimersByTime(500)
  await card.get('a').trigger('click')
  expect(openTopic).toHaveBeenCalledWith('#茶#')
  expect(card.emitted('openDetail')).toBeUndefined()
  await text.trigger('click')
  expect(card.emitted('openDetail')).toHaveLength(1)
})

it('folds a text that needs more than three lines', async () => {
  expect(show({ content: '茶'.repeat(63) }).find('.toggle').exists()).toBe(false)
  const card = show({ content: `${'茶'.repeat(63)}a` })
  const isFolded = () => card.get('.card-text p').classes('folded')
  expect([isFolded(), card.get('.toggle').text()]).toEqual([true, '展开'])
  await card.get('.toggle').trigger('click')
  expect([isFolded(), card.get('.toggle').text()]).toEqual([false, '收起'])
})

it('folds longer texts on a tablet, whose lines hold more', () => {
  store.commit('app/SET_VIEWPORT_INFO', { windowWidth: 768, rpxRatio: 0.5 })
  const isFolded = (length: number) => show({ content: '茶'.repeat(length) }).find('.toggle').exists()
  expect([isFolded(147), isFolded(148)]).toEqual([false, true])
  store.commit('app/SET_VIEWPORT_INFO', {})
})

it('shows one picture of good news, and its video when there is none', async () => {
  const videos = [{ url: 'https://videos.example/v.mp4' }]
  const news = { data_type: 'telegram', imgs: [picture, picture], videos }
  const card = show(news)
  expect([card.findAll('.news-picture img'), card.find('.grid').exists()]).toEqual([[expect.anything()], false])
  await card.get('.news-picture').trigger('click')
  expect(previewImages).toHaveBeenCalledWith({ urls: [picture, picture] })

  const film = show({ ...news, imgs: [] })
  await film.get('.feed-video').trigger('click')
  expect(film.emitted('playVideo')).toEqual([[1]])
})

it('shows the cover of an activity, and nothing to like or to comment', async () => {
  const card = show(activity)
  await card.get('.cover').trigger('click')
  expect(previewImages).toHaveBeenCalledWith({ urls: [picture] })
  expect(card.emitted('openActivityDetail')).toBeUndefined()
  expect(card.find('.card-actions').exists()).toBe(false)
})

it('shows a place on the map only when it has a position', async () => {
  await tap(show({ locations: { ...place, latitude: 0 } }), '北京路')
  expect(shownLocation.value).toBeUndefined()
  const card = show({ locations: place })
  await tap(card, '北京路')
  expect(shownLocation.value).toEqual({ latitude: 23.1, longitude: 113.2, name: '茶行', address: '北京路' })
  expect(card.emitted('openDetail')).toBeUndefined()
})

it('lets nobody ask themselves about their own goods', () => {
  const card = show({ user_goods: { id: 5, title: '红茶', user_id: 9 } })
  expect([card.find('.card-goods').exists(), named(card, '咨询')]).toEqual([true, undefined])
})

it('marks goods that are no longer sold, about which nobody is asked', () => {
  const card = show({ user_goods: { id: 5, title: '红茶', status: 2 } })
  expect(card.get('.card-goods').text()).toContain('已下架')
  expect(named(card, '咨询')).toBeUndefined()
})

it('shows who likes and comments in the feed only', () => {
  const liked = { like_number: 300, content_like_data: Array(300).fill({ user: { id: 4, name: '陈' } }) }
  expect(show(liked).get('.likers').text()).toBe(`${Array(10).fill('陈').join('，')}等300人`)
  expect(show(liked, { bottomStyle: 'other' }).find('.card-previews').exists()).toBe(false)
})

it('names also who has given no name yet', () => {
  const user = { id: 5, name: '' }
  const answered = { ...comment, user, reply_comment: [{ id: 3, content: '是', user }] }
  const card = show({ content_like_data: [{ user }], comment: [answered] })
  expect(card.get('.likers').text()).toBe('Tavlo用户')
  expect(card.findAll('.comments li').map((row) => row.text())).toEqual([
    'Tavlo用户：好',
    'Tavlo用户 回复 Tavlo用户：是',
  ])
})
