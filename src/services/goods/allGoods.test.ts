/*
 * Runs the loading of all goods against a mocked API: where paging stops, which answers are
 * refused, and how missing sort values are filled in. Pages are queued as one-time answers, so the
 * number of calls shows how far the loop went.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import type { ApiResult } from '@/services/request/client'
import { fetchAllGoodsForSort } from './allGoods'
import { goodsApi } from './api'

vi.mock('./api')

const { list, detail } = vi.mocked(goodsApi)
const answer = (data: unknown) => ({ code: 200, message: '', data }) as ApiResult<never>
const goods = (first: number, count: number) =>
  Array.from({ length: count }, (_, index) => ({ id: first + index, sort: 5 }))

// A reset also drops queued answers and the lasting one set by the final test; clearing the calls
// alone would let them leak.
beforeEach(() => {
  list.mockReset()
  detail.mockReset()
})

// In the second case 100 goods fill the limit and no last page is given, so a second request is
// needed; its 0 rows end the list without an error.
it.each<[string, unknown[], number]>([
  ['to the last page', [{ data: goods(1, 2), last_page: 2 }, { data: goods(3, 1), last_page: 2 }], 3],
  ['to a page that is not full, where none is called the last', [{ data: goods(1, 100) }, { data: [] }], 100],
  ['at once where they come bare', [goods(1, 100)], 100],
])('reads a shop %s', async (_, pages, count) => {
  for (const page of pages) list.mockResolvedValueOnce(answer(page))
  expect(await fetchAllGoodsForSort('3')).toHaveLength(count)
  expect(list).toHaveBeenCalledTimes(pages.length)
  const query = { user_id: '3', page: pages.length, limit: 100, sortBy: 'sort', sortOrder: 'desc' }
  expect(list).toHaveBeenLastCalledWith(query)
})

// Ids 1, 2 and then 2, 3 repeat 2, as when goods move between pages during loading.
it.each<[string, unknown[], string]>([
  ['no list', [{ rows: [] }], '商品列表格式异常，请重试'],
  ['goods twice', [{ data: goods(1, 2), last_page: 2 }, { data: goods(2, 2), last_page: 2 }], '商品列表已变化，请重新加载'],
  ['an empty page between others', [{ data: [], last_page: 2 }], '商品列表已变化，请重新加载'],
])('refuses %s', async (_, pages, message) => {
  for (const page of pages) list.mockResolvedValueOnce(answer(page))
  await expect(fetchAllGoodsForSort('3')).rejects.toThrow(message)
})

it('asks the goods themselves for a sort value that the list lacks', async () => {
  list.mockResolvedValue(answer([{ id: 1, sort: 9 }, { id: 2 }]))
  detail.mockResolvedValueOnce(answer({ sort: '12' }))
  expect(await fetchAllGoodsForSort('3')).toEqual([{ id: 1, sort: 9 }, { id: 2, sort: 12 }])
  // Goods 1 never need a detail request. For goods 2 the text "12" became the number 12, but
  // 1000000 is not accepted as a sort value.
  detail.mockResolvedValueOnce(answer({ sort: 1_000_000 }))
  await expect(fetchAllGoodsForSort('3')).rejects.toThrow('无法读取商品排序值，请重试')
})
