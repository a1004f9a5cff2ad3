/*
 * Collects a member's goods page by page in a Map keyed by id, then makes sure that each has a
 * usable sort value. Pages are fetched one after another, as each answer decides whether another
 * is needed. A repeated id or an empty page before the end aborts the whole run, so the caller
 * gets no partial list.
 */
import { entriesOf, fieldsOf, toNumber, toText, type Id } from '@/services/values/fields'
import { goodsApi } from './api'
import type { GoodsRecord } from './records'
import { mostSortedGoods, parseGoodsSort, tooManyGoods } from './sort'

const limit = 100

/** All goods of a member as the server orders them, each with a sort value that can be used. */
export async function fetchAllGoodsForSort(userId: Id): Promise<GoodsRecord[]> {
  if (!userId) throw new Error('请先登录')
  const goods = new Map<string, GoodsRecord>()
  let isLast = false
  for (let page = 1; !isLast; page++) {
    const { data } = await goodsApi.list({ user_id: userId, page, limit, sortBy: 'sort', sortOrder: 'desc' })
    const rows = rowsOf(data)
    isLast = isLastPage(data, page, rows.length)
    if (!isLast && !rows.length) throw hasChanged()
    for (const row of rows) {
      const id = toText(row.id)
      if (goods.has(id)) throw hasChanged()
      goods.set(id, row)
    }
    // Checked after each page, so a huge shop stops the loop early, before any detail is
    // requested.
    if (goods.size > mostSortedGoods) throw new Error(tooManyGoods)
  }

  const sorted: GoodsRecord[] = []
  // Awaited one by one: details are requested singly, and the server's order is kept.
  for (const row of goods.values()) sorted.push(await withSort(row))
  return sorted
}

const hasChanged = () => new Error('商品列表已变化，请重新加载')

function rowsOf(answer: unknown): GoodsRecord[] {
  const rows = Array.isArray(answer) ? answer : fieldsOf(answer).data
  if (!Array.isArray(rows)) throw new Error('商品列表格式异常，请重试')
  return entriesOf<GoodsRecord>(rows)
}

function isLastPage(answer: unknown, page: number, count: number): boolean {
  if (Array.isArray(answer)) return true
  const lastPage = toNumber(fieldsOf(answer).last_page)
  // Without a usable `last_page` the row count decides: 100 rows ask for another page, 40 rows end
  // the list.
  return lastPage > 0 ? page >= lastPage : count < limit
}

/** Lists leave the value out now and then; the record itself has it. */
async function withSort(goods: GoodsRecord): Promise<GoodsRecord> {
  const known = parseGoodsSort(goods.sort)
  // The detail is requested only when the list's value cannot be parsed; a valid 0 would not
  // trigger it, since `??` looks for null alone.
  const sort = known ?? parseGoodsSort((await goodsApi.detail(goods.id ?? '')).data?.sort)
  if (sort === null) throw new Error('无法读取商品排序值，请重试')
  return { ...goods, sort }
}
