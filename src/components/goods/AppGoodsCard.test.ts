import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import AppGoodsCard from './AppGoodsCard.vue'

vi.mock('@/services/tracking/autoTrack')

it.each([
  [{ isOwn: true }, ['编辑', '分享'], 'edit'],
  [{}, ['咨询', '分享'], 'consult'],
])('offers with %j %j', async (props, labels, event) => {
  const item = { id: 1, title: '茶叶' }
  const card = mount(AppGoodsCard, { props: { item, ...props } })
  const buttons = card.findAll('button')
  expect(buttons.map((button) => button.text())).toEqual(labels)
  for (const button of buttons) await button.trigger('click')
  expect(card.emitted()).toMatchObject({ [event]: [[item]], share: [[item]] })
  expect(card.emitted()).not.toHaveProperty('detail')
  await card.setProps({ hideActions: true })
  expect(card.find('button').exists()).toBe(false)
})

it('writes prices as everywhere', () => {
  const card = mount(AppGoodsCard, { props: { item: { id: 1, price: 388 } } })
  expect(card.get('footer').text()).toContain('¥388')
})
