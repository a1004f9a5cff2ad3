/*
 * Checks how raw visit records become what the owner reads, and how createVisitReader gets from
 * page to page. The reader is given a function in place of the server, so each test decides which
 * form of paging comes back.
 */
import { expect, it, vi } from 'vitest'
import type { CardVisitPage } from './records'
import { clockOf, createVisitReader, normalizeCardVisit, normalizeVisitStats } from './visits'

// A step of an unknown type without a text of its own is dropped, so the guest's trail is empty
// and the summary falls back to its default.
it.each([
  [{ is_guest: 1, steps: [{ step_type: 'dance' }] }, { name: '游客', is_user: false, steps: [], summary: '名片主页' }],
  [
    { user: { is_guest: 0 }, steps: [{ step_type: 'view_card' }, { title: '&lt;b&gt;打开商品&lt;/b&gt;' }] },
    { name: '已登录用户', is_user: true, summary: '查看名片 → 打开商品' },
  ],
  [{ session: { id: 8 }, id: 3, path_text: '名片<br>商品' }, { sessionId: 8, summary: '名片\n商品' }],
  [{ session_id: 5, id: 3, summary: '看了三件商品', path_text: '商品' }, { sessionId: 5, summary: '看了三件商品' }],
])('reads the visit %j', (record, visit) => {
  expect(normalizeCardVisit(record)).toMatchObject(visit)
})

// The empty address is filtered out, and the one picture left is enough to empty the cover.
it('shows a post by its own pictures before its cover', () => {
  const post = { step_type: 'open_dynamic', cover: 'https://a.example/cover.png' }
  const steps = [post, { ...post, imgs: ['https://a.example/1.png', ''] }]
  expect(normalizeCardVisit({ steps }).steps).toMatchObject([
    { cover: 'https://a.example/cover.png', images: [] },
    { cover: '', images: ['https://a.example/1.png'] },
  ])
})

it('tells an unknown number of visitors from none', () => {
  expect(normalizeVisitStats(null)).toEqual({ days: 0, visitorCount: undefined, includeGuest: true })
  const totals = { days: '30', visitor_count: 0, include_guest: 0 }
  expect(normalizeVisitStats(totals)).toEqual({ days: 30, visitorCount: 0, includeGuest: false })
})

it.each([
  ['2024-05-06 09:05:33', '09:05'],
  ['2024-05-06T9:05', '9:05'],
  ['昨天', '昨天'],
  ['', ''],
])('shows the time %j as %j', (time, clock) => {
  expect(clockOf(time)).toBe(clock)
})

const visits = Array.from({ length: 25 }, (_, id) => ({ id }))
const limit = 10

// Page 2 is cut out of 20 rows asked for as a whole, and a full answer promises a page 3. That one
// asks for 30, gets 25 and ends the list.
it('reads page after page of a server that answers without pages', async () => {
  const ask = vi.fn(async ({ limit }: { limit: number }) => ({ data: visits.slice(0, limit) }))
  const read = createVisitReader(ask)
  expect((await read({ page: 1, limit })).data).toMatchObject({ last_page: 2 })
  expect((await read({ page: 2, limit })).data).toMatchObject({ data: visits.slice(10, 20), last_page: 3 })
  expect(ask).toHaveBeenLastCalledWith({ page: 1, limit: 20 })
  expect((await read({ page: 3, limit })).data).toMatchObject({ data: visits.slice(20), last_page: 3 })
})

// A total of 25 at 10 a page makes 3 pages. With neither a total nor a last page, a full page
// promises one more and 9 rows out of 10 promise none.
it.each<[string, CardVisitPage, number]>([
  ['a total', { list: visits.slice(0, 10), meta: { current_page: 1, total: 25 } }, 3],
  ['its last page', { items: visits.slice(0, 10), pagination: { last_page: 7 } }, 7],
  ['the page alone, which is full', { data: visits.slice(0, 10), current_page: 1 }, 2],
  ['the page alone, which is not full', { data: visits.slice(0, 9), current_page: 1 }, 1],
])('knows how far the list goes by %s', async (_, data, last_page) => {
  const answer = await createVisitReader(async () => ({ data }))({ page: 1, limit })
  expect(answer.data).toMatchObject({ last_page })
})

// Rows of page 1 taken for page 2 would show the same visits twice, so the reader throws.
it('takes no other page for the one it asked for', async () => {
  const read = createVisitReader(async () => ({ data: { data: visits, current_page: 1, last_page: 3 } }))
  await expect(read({ page: 2, limit })).rejects.toThrow('来访记录分页信息异常，请刷新后重试')
})
