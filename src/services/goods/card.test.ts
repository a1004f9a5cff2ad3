/*
 * Checks the card made from goods: an id is escaped only inside the path, a path that the goods
 * bring is kept, and a price of 0 survives.
 */
import { expect, it } from 'vitest'
import { goodsCardOf } from './card'

it.each([
  [{ id: 'a&b', price: 0 }, { goodsId: 'a&b', title: '商品详情', price: 0, path: '/pagesGoods/goodsDetail?id=a%26b' }],
  [{ id: 1, goods_name: '茶', path: '/p?id=1' }, { title: '茶', price: '', path: '/p?id=1' }],
  [{ title: '茶', cover: { url: 'https://a.example/1.png' } }, { goodsId: '', image: 'https://a.example/1.png', path: '' }],
])('makes a card of the goods %j', (goods, card) => {
  expect(goodsCardOf(goods)).toMatchObject({ version: 1, description: '', ...card })
})
