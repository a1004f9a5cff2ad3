import { firstPresent, type Id } from '@/services/values/fields'
import type { GoodsRecord } from './records'

/** A shop shows the highest sort value first, and of equal ones the highest id. */
export const maxGoodsSort = 999_999
/** More have no room between 0 and the highest value. */
export const mostSortedGoods = maxGoodsSort + 1
export const tooManyGoods = '商品数量超出可排序范围'

const chunkSize = 100

export interface GoodsSortItem {
  id: number
  sort: number
}

/** The sort value, or null where the server has sent none that can be used. */
export function parseGoodsSort(value: unknown): number | null {
  const sort = Number(firstPresent(value) ?? NaN)
  return Number.isInteger(sort) && sort >= 0 && sort <= maxGoodsSort ? sort : null
}

/**
 * What has to be written for the goods to stand as shown, in as few items as possible and cut into requests.
 */
export function computeGoodsSortUpdates(
  shown: readonly Id[],
  loaded: readonly GoodsRecord[],
): GoodsSortItem[][] {
  if (!shown.length || shown.length !== loaded.length || shown.length > mostSortedGoods) {
    throw new Error(tooManyGoods)
  }
  const sorts = sortsById(loaded)
  const order = shown.map(Number)
  if (new Set(order).size < order.length || order.some((id) => !sorts.has(id))) throw invalidGoods()

  const values = sortsFor(order, sorts)
  const items = order.map((id, place) => ({ id, sort: values[place]! }))
  return inChunks(items.filter(({ id, sort }) => sort !== sorts.get(id)))
}

const invalidGoods = () => new Error('商品数据异常，请重新加载')

function sortsById(goods: readonly GoodsRecord[]): Map<number, number> {
  const sorts = new Map<number, number>()
  for (const { id, sort } of goods) {
    const [key, value] = [Number(id), parseGoodsSort(sort)]
    if (!Number.isSafeInteger(key) || key < 1 || sorts.has(key) || value === null) throw invalidGoods()
    sorts.set(key, value)
  }
  return sorts
}

/**
 * The values by which the goods come to stand in this order. Those between the first and the last that have moved
 * take over the values of the places they move to; others follow only where equal values leave no room.
 */
function sortsFor(order: readonly number[], sorts: ReadonlyMap<number, number>): number[] {
  const [before, held] = [[...sorts.keys()], [...sorts.values()]]
  const values = order.map((id) => sorts.get(id)!)
  const room = roomBelow(order)
  const highestAt = (place: number) =>
    place ? values[place - 1]! - (room[place - 1]! - room[place]!) : maxGoodsSort

  let first = order.findIndex((id, place) => id !== before[place])
  if (first < 0) return values
  let next = order.length
  while (order[next - 1] === before[next - 1]) next--

  while (first > 0 && highestAt(first) < room[first]!) first--
  const top = highestAt(first)
  while (next < order.length && values[next]! > top - room[first]! + room[next]!) next++
  const base = next < order.length ? values[next]! - room[next]! : 0

  let highest = top
  for (let place = first; place < next; place++) {
    values[place] = Math.max(base + room[place]!, Math.min(highest, held[place]!))
    highest = values[place]! - (room[place]! - (room[place + 1] ?? 0))
  }
  return values
}

/** How far each value has to lie above the last one: goods before others with a higher id need a higher value. */
function roomBelow(order: readonly number[]): number[] {
  const room = order.map(() => 0)
  for (let place = order.length - 2; place >= 0; place--) {
    room[place] = room[place + 1]! + (order[place]! < order[place + 1]! ? 1 : 0)
  }
  return room
}

function inChunks<T>(items: readonly T[]): T[][] {
  const count = Math.ceil(items.length / chunkSize)
  return Array.from({ length: count }, (_, index) => items.slice(index * chunkSize, (index + 1) * chunkSize))
}
