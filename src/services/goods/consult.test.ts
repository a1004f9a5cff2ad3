/*
 * Covers the draft, the picture and the owner that a question about goods needs, each found under
 * varying field names. The last block runs through to the chat service, which is replaced by a
 * spy.
 */
import { expect, it, vi } from 'vitest'
import { memberServices } from '@/services/memberServices'
import { goodsConsultDraft, goodsImageOf, openGoodsConsult } from './consult'

it('drafts a question about goods, whatever their fields are called', () => {
  // The null price is skipped, but the 0 in `goods_price` is a real price and must not become
  // empty.
  const goods = { goodsId: 12, goods_name: '红茶', desc: '明前', price: null, goods_price: 0, cover: 'a' }
  expect(goodsConsultDraft(goods)).toEqual({
    type: 'goods',
    payload: {
      id: 12,
      title: '红茶',
      description: '明前',
      price: 0,
      image: 'a',
      path: '/pagesGoods/goodsDetail?id=12',
    },
  })
  const nothing = { id: '', title: '商品详情', description: '', price: '', image: '', path: '' }
  expect(goodsConsultDraft({}).payload).toEqual(nothing)
})

// An empty `img` yields to the cover, and the cover beats the list. A picture may be an object
// with a `url`. Text in `images` is no list, so its first letter is not taken.
it.each([
  [{ img: '', cover: { url: 'b' }, goods_imgs: ['c'] }, 'b'],
  [{ goods_imgs: [{ url: 'c' }], images: ['d'] }, 'c'],
  [{ goods_imgs: [], images: ['d'] }, 'd'],
  [{ images: 'd' }, ''],
])('finds the picture of %j', (goods, picture) => {
  expect(goodsImageOf(goods)).toBe(picture)
})

// The owner named by the goods wins over the caller's 7, which is used only when they name none.
it.each([
  [{ user_id: '', ownerId: 3, owner_id: 4 }, 3],
  [{ user: { id: 5 } }, 5],
  [{ user: null }, 7],
])('asks the owner of %j', async (goods, userId) => {
  const open = vi.spyOn(memberServices.imService, 'openDirectChat').mockResolvedValue(userId)
  await expect(openGoodsConsult(goods, { userId: 7, fromFeedCard: true })).resolves.toBe(userId)
  const options = { draft: goodsConsultDraft(goods), goodsConsult: true, fromFeedCard: true }
  expect(open).toHaveBeenCalledWith({ userId }, options)
})
