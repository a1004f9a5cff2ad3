import { imClient } from '@/services/im'
import { unlessArrived } from '@/services/im/counting'
import type { Id } from '@/services/values/fields'
import { goodsCardOf } from './card'
import type { GoodsRecord } from './records'

/** Sends goods to several people at once, and answers how many have got them. Fails when nobody has. */
export async function sendGoods(goods: GoodsRecord & { id: Id }, people: readonly object[]): Promise<number> {
  await imClient.ensureReady()
  const message = { type: 'goods-card', body: { ...goodsCardOf(goods), id: goods.id } }
  const outcomes = await Promise.allSettled(
    people.map((person) => imClient.sendToUser(person, message).catch(unlessArrived)),
  )
  const failures = outcomes.filter((outcome) => outcome.status === 'rejected')
  if (failures.length === people.length) throw failures[0]?.reason ?? new Error('分享失败')
  return people.length - failures.length
}
