/*
 * Builds a chat draft from goods whose fields go by several names and opens the chat with their
 * owner. Picture, owner and draft are each found by trying the names in a fixed order, so loosely
 * shaped input still gives a complete draft.
 */
import type { ChatDraft } from '@/services/memberServices'
import { buildUrl } from '@/services/navigation'
import { openChat } from '@/services/openChat'
import { fieldsOf, firstPresent, toText, type Id } from '@/services/values/fields'

/** Goods as the server sends them, or as a card shows them: their fields go by several names. */
type Goods = object

/** Opens a chat with the owner, in which the goods wait to be sent. Answers as `openChat`. */
export async function openGoodsConsult(
  goods: Goods,
  { userId, fromFeedCard }: { userId?: Id; fromFeedCard?: boolean } = {},
): Promise<Id | null> {
  const owner = { userId: goodsOwnerIdOf(goods, userId) }
  const options = { draft: goodsConsultDraft(goods), goodsConsult: true, fromFeedCard }
  return openChat(owner, options)
}

export function goodsConsultDraft(goods: Goods): ChatDraft {
  const fields = fieldsOf(goods)
  // Stays an empty string when no id is found; the path is then left empty too, as a link to a
  // detail page needs an id.
  const id = firstPresent(fields.id, fields.goodsId) ?? ''
  return {
    type: 'goods',
    payload: {
      id,
      title: firstPresent(fields.title, fields.goods_name, fields.name) ?? '商品详情',
      description: fields.description ?? fields.desc ?? '',
      price: fields.price ?? fields.goods_price ?? fields.sale_price ?? '',
      image: goodsImageOf(goods),
      path: id === '' ? '' : buildUrl('/pagesGoods/goodsDetail', { id }),
    },
  }
}

export function goodsImageOf(goods: Goods): string {
  const { image, img, cover, goods_imgs, images } = fieldsOf(goods)
  // Only the first picture of each list counts. Anything that is not an array gives an empty
  // string, which the lookup below passes over.
  const [first, other] = [goods_imgs, images].map((list) => (Array.isArray(list) ? list[0] : ''))
  const picture = firstPresent(image, img, cover, first, other)
  // The winner is either an address or an object that holds one under `url`; without a usable
  // address the result is "".
  return toText(typeof picture === 'string' ? picture : fieldsOf(picture).url)
}

export function goodsOwnerIdOf(goods: Goods, fallback?: Id): Id | undefined {
  const { userId, user_id, ownerId, owner_id, user } = fieldsOf(goods)
  // `fieldsOf` lets a null or missing `user` be read without throwing, so the fallback below can
  // apply.
  const own = firstPresent(userId, user_id, ownerId, owner_id, fieldsOf(user).id) as Id | undefined
  return own ?? fallback
}
