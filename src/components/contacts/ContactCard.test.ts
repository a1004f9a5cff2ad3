import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { toContactCard, type ContactMode } from '@/services/contacts/records'
import { copyText } from '@/services/copyText'
import ContactCard from './ContactCard.vue'

vi.mock('@/services/tracking/autoTrack')
vi.mock('@/services/copyText', () => ({ copyText: vi.fn() }))

const record = { id: 1, user_id: 7, name: '林', job_name: '店主', company_name: '茶行', is_copied: 0 }

function show(mode: ContactMode, changes = {}) {
  const item = toContactCard({ ...record, ...changes }, mode)
  return mount(ContactCard, { props: { item, mode, currentUserId: '9' } })
}

const labelsOf = (card: ReturnType<typeof show>) =>
  card.findAll('.app-action-row button').map((button) => button.text())

test('offers to save a person once', async () => {
  const card = show('nearby')
  expect(labelsOf(card)).toEqual(['查看周边', '打招呼', '存入私脉'])
  await card.findAll('.app-action-row button')[2]!.trigger('click')
  expect(card.emitted('action')).toMatchObject([[{ action: 'collect' }]])
  expect(labelsOf(show('nearby', { is_copied: 1 }))).toContain('已存私脉')
})

test('offers members nothing to do with themselves, save in their own book', () => {
  expect(labelsOf(show('nearby', { user_id: 9 }))).toEqual([])
  expect(labelsOf(show('private', { user_id: 9 }))).toHaveLength(5)
})

test.each([
  ['nearby', '姓名：林\n职位：店主\n公司：茶行'],
  ['private', '姓名：林\n手机：13800200009\n职位：店主\n公司：茶行'],
] as const)('copies on a long press what a %s card shows, and does not open the profile then', async (mode, copied) => {
  vi.useFakeTimers()
  const card = show(mode, { contact_number: '13800200009' })
  const texts = card.find('.texts')
  await texts.trigger('touchstart')
  vi.advanceTimersByTime(500)
  await texts.trigger('touchend')
  await texts.trigger('click')
  expect(copyText).toHaveBeenLastCalledWith(copied)
  expect(card.emitted('profile')).toBeUndefined()
  vi.advanceTimersByTime(700)
  await texts.trigger('click')
  expect(card.emitted('profile')).toHaveLength(1)
  vi.useRealTimers()
})

test('navigates by its own event', async () => {
  const card = show('private')
  await card.findAll('.app-action-row button')[2]!.trigger('click')
  expect(card.emitted('location')).toHaveLength(1)
  expect(card.emitted('action')).toBeUndefined()
})

test('keeps taps on its controls from what it stands on', async () => {
  const item = toContactCard({ ...record, identifies: ['会长'], product_imgs: ['https://a.example/1.png'] })
  const onClick = vi.fn()
  const card = mount(ContactCard, { props: { item }, attrs: { onClick } })
  for (const control of card.findAll('.tags span, .address, .row button')) {
    await control.trigger('click')
  }
  expect(card.emitted('preview')).toMatchObject([[{ index: 0 }]])
  expect(onClick).not.toHaveBeenCalled()
})
