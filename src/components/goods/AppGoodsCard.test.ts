import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { goodsPicture, priceText } from '@/services/goods/look'
import AppGoodsCard from './AppGoodsCard.vue'

vi.mock('@/services/tracking/autoTrack')

const url = (name: string) => `https://a.example/${name}.png`

it.each([
  [{ cover: url('cover'), goods_imgs: [url('1')] }, url('cover')],
  [{ cover: '', goods_imgs: [], detail_img: [url('detail')] }, url('detail')],
  [{ goods_imgs: url('text') as never, detail_img: [url('detail')] }, url('detail')],
  [{ cover: 'http://old.example/1.png' }, 'http://old.example/1.png'],
  [{}, ''],
])('takes from %j the picture %j', (goods, picture) => {
  expect(goodsPicture(goods)).toBe(picture)
})

it.each([
  ['99元/件', '¥99元/件'],
  [0, '¥0'],
  ['面议', '面议'],
  [null, ''],
])('prices goods for %j at %j', (price, text) => {
  expect(priceText({ price })).toBe(text)
})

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
