/*
 * Turns goods into the body of a chat card by way of the consult draft, so both share field names
 * and fallbacks. A path of the goods' own beats the built one.
 */
import type { GoodsCardMessageBody } from '@/services/im/bodies'
import { fieldsOf, toText, type Numeric } from '@/services/values/fields'
import { goodsConsultDraft } from './consult'

/** Goods as a chat shows them. */
export function goodsCardOf(goods: object): GoodsCardMessageBody {
  const { id, title, description, price, image, path } = goodsConsultDraft(goods).payload
  return {
    version: 1,
    goodsId: toText(id),
    title: toText(title),
    description: toText(description),
    price: price as Numeric,
    image: toText(image),
    path: toText(fieldsOf(goods).path || path),
  }
}
