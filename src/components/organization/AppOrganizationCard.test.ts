import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { copyText } from '@/services/copyText'
import { toOrganizationCard } from '@/services/organizations/records'
import AppOrganizationCard from './AppOrganizationCard.vue'

vi.mock('@/services/tracking/autoTrack')
vi.mock('@/services/copyText')

const item = toOrganizationCard({
  id: 5,
  title: '餐饮商会',
  desc: '会'.repeat(80),
  number: 12,
  distance: 1.5,
  user_name: '关耀祖',
  user_job: '会长',
})

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

const show = (type: 'alliance' | 'business') => mount(AppOrganizationCard, { props: { item, type } })

it.each([
  ['alliance', ['12人', '会址（1.5 km）', '加入本会'], ['直聊', '入会条件']],
  ['business', ['(会长)', '导航（1.5km）', '直聊', '入会条件'], ['会员地图', '加入本会']],
] as const)('offers what fits the kind "%s"', (type, texts, others) => {
  const text = show(type).text()
  for (const own of texts) expect(text).toContain(own)
  for (const other of others) expect(text).not.toContain(other)
})

it('tells each tap once', async () => {
  const card = show('business')
  const press = (label: string) =>
    card.findAll('button').find((button) => button.text() === label)!.trigger('click')
  for (const label of ['查看详情', '会长介绍', '直聊', '导航（1.5km）', '入会条件']) await press(label)
  await card.get('h3').trigger('click')
  const actions = card.emitted<[{ action: string }]>('action')!.map(([{ action }]) => action)
  expect(actions).toEqual(['detail', 'president', 'chat', 'location', 'join', 'detail'])
})

it('copies the whole description after a long press, whose end opens nothing', async () => {
  const card = show('business')
  const description = card.get('.description')
  await description.trigger('touchstart')
  vi.advanceTimersByTime(500)
  await description.trigger('touchend')
  await description.trigger('click')
  expect(copyText).toHaveBeenCalledWith(item.description)
  expect(card.emitted('action')).toBeUndefined()
})
