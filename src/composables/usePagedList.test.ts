/*
 * Runs the paged list against fake servers and checks its state after each step. Many cases use a
 * mock that cuts numbered rows into pages, so the expected items can be worked out by hand. Others
 * return fixed answers, or promises that the case settles itself to choose the order in which
 * answers come.
 */
import { describe, expect, it, vi } from 'vitest'
import { usePagedList } from './usePagedList'

interface Query {
  page: number
  limit: number
}

/** A server with that many rows, numbered from 1, of which some are deleted later. */
function serve(count: number) {
  // The mock reads this array anew at every request and exposes it as rows, so a case that changes
  // it in place shifts the later pages.
  const rows = Array.from({ length: count }, (_, index) => index + 1)
  const fetch = vi.fn(async ({ page, limit }: Query) => {
    const data: (number | null)[] = rows.slice((page - 1) * limit, page * limit)
    const last_page = Math.max(1, Math.ceil(rows.length / limit))
    return { data: { data, current_page: page, last_page, total: rows.length } }
  })
  return Object.assign(fetch, { rows })
}

const pagesAsked = (fetch: ReturnType<typeof serve>) => fetch.mock.calls.map(([{ page }]) => page)
const itself = (row: number | null) => row ?? 0

it('grows until the last page', async () => {
  const fetch = serve(5)
  // The limit is given as text and becomes 2, so five rows make pages of 2, 2 and 1.
  const { state, search, loadMore } = usePagedList(fetch, { limit: '2' })
  expect(state).toMatchObject({ status: 'loading', initialized: false })
  // Before the first search the status is 'loading', and loadMore acts on 'loadmore' alone, so no
  // request goes out. The same check stops the call after the last page.
  await loadMore()
  expect(fetch).not.toHaveBeenCalled()
  await search()
  expect(state).toMatchObject({ items: [1, 2], status: 'loadmore', total: 5, initialized: true })
  await loadMore()
  await loadMore()
  expect(state).toMatchObject({ items: [1, 2, 3, 4, 5], status: 'nomore', page: 3 })
  await loadMore()
  expect(fetch).toHaveBeenCalledTimes(3)
  await search()
  expect(state).toMatchObject({ items: [1, 2], status: 'loadmore', page: 1 })
})

// Where last_page is 0 or missing, the page just read counts as the last. Where total is null or
// missing, the items are counted, so two rows give 2 and not 0. Numbers sent as text, such as '4'
// and '9', are read as numbers.
it.each([
  ['an empty page', { data: [], current_page: 1, last_page: 1, total: 0 }, 'nodata', 0, 1],
  ['a bare list', [1, 2], 'nomore', 2, 1],
  ['an empty bare list', [], 'nodata', 0, 1],
  ['no data', null, 'nodata', 0, 1],
  ['a page without totals', { data: [1, 2], last_page: 0, total: null }, 'nomore', 2, 1],
  ['a first page of many', { data: [1], last_page: '4', total: '9' }, 'loadmore', 9, 4],
])('reads %s', async (_, data, status, total, lastPage) => {
  const { state, search } = usePagedList(vi.fn(async () => ({ data })))
  await search()
  expect(state).toMatchObject({ status, total, lastPage })
})

describe('makes its items', () => {
  it('of each row that is one', async () => {
    const fetch = async () => ({ data: [null, 1, 2, 3] })
    // toItem would make 'no. null' of the null, so the expected items also show that it is dropped
    // beforehand.
    const { state, search } = usePagedList(fetch, { toItem: (row) => (row === 2 ? undefined : `no. ${row}`) })
    await search()
    expect(state.items).toEqual(['no. 1', 'no. 3'])
  })

  it.each([
    ['some', [1, 2, 3, 4], { items: [1, 4], status: 'nomore' }],
    ['all', [2, 3], { items: [], status: 'error' }],
  ])('of the others when %s rows can’t be read', async (_, data, expected) => {
    const report = vi.spyOn(console, 'error').mockReturnValue()
    const refuse = (refused: number) => (row: number) => {
      if (row === refused) throw new Error(`no. ${row}`)
      return row
    }
    // toItem refuses 2 and keyOf refuses 3. The whole page is tried first without a report, then
    // row by row, which reports each of the two once. Of 1, 2, 3, 4 the rows 1 and 4 remain; of 2,
    // 3 none does, so the page's own failure is thrown on and the status becomes 'error'.
    const { state, search } = usePagedList(async () => ({ data }), { toItem: refuse(2), keyOf: refuse(3) })
    await search()
    expect(state).toMatchObject(expected)
    expect(report).toHaveBeenCalledTimes(2)
  })

  it('of whole pages, also of later ones', async () => {
    const { state, search, loadMore } = usePagedList<number | null, string>(serve(4), { limit: 2 })
    await search({ formatter: (rows) => [rows.join('+')] })
    // No formatter is passed here: the one given to search is kept, so rows 3 and 4 are joined as
    // well.
    await loadMore()
    expect(state.items).toEqual(['1+2', '3+4'])
  })
})

it('looks for the same on all pages, whatever is typed meanwhile', async () => {
  const fetch = vi.fn(async ({ page }: Query & { keyword: string }) => ({
    data: { data: [page], last_page: 9 },
  }))
  let keyword = '茶'
  const { search, loadMore } = usePagedList(fetch, { criteria: () => ({ keyword }) })
  await search()
  // Changed between two pages: loadMore still sends the criteria saved when the search began, and
  // the next search reads them afresh.
  keyword = '茶具'
  await loadMore()
  await search()
  expect(fetch.mock.calls.map(([query]) => query.keyword)).toEqual(['茶', '茶', '茶具'])
})

it('passes over pages that bring nothing to be shown', async () => {
  const fetch = serve(8)
  const toItem = (row: number | null) => (row === 5 || row === 8 ? row : undefined)
  // Only rows 5 and 8 become items. Pages 1 and 2 bring nothing to show, so search goes on by
  // itself to page 3, which holds 5 and 6; loadMore then finds 8 on page 4.
  const { state, search, loadMore } = usePagedList(fetch, { limit: 2, toItem })
  await search()
  expect(state).toMatchObject({ items: [5], status: 'loadmore', loading: false })
  await loadMore()
  expect(state).toMatchObject({ items: [5, 8], status: 'nomore' })
  expect(pagesAsked(fetch)).toEqual([1, 2, 3, 4])
})

it('ends even where the server always sends its first page', async () => {
  // The answer names page 1 whichever page is asked for, so the list trusts its own higher count.
  // Pages 2 and 3 add nothing once keyOf has sorted out the repeats, and at page 3 of 3 it stops,
  // after three calls.
  const fetch = vi.fn(async () => ({ data: { data: [1, 2], current_page: 1, last_page: 3 } }))
  const { state, search, loadMore } = usePagedList(fetch, { keyOf: itself })
  await search()
  await loadMore()
  expect(state).toMatchObject({ items: [1, 2], status: 'nomore' })
  expect(fetch).toHaveBeenCalledTimes(3)
})

it('reads all that is shown again, and then goes on', async () => {
  const fetch = serve(7)
  const { state, search, loadMore, refresh } = usePagedList(fetch, { limit: 2, keyOf: itself })
  await search()
  await loadMore()
  // The new row shifts the others by one: pages 1 and 2 now hold 0, 1 and 2, 3. Row 4 drops out
  // until page 3 brings it back together with 5.
  fetch.rows.unshift(0)
  const refreshing = refresh()
  // The old items stay in place while the answers are on their way.
  expect(state.items).toEqual([1, 2, 3, 4])
  await refreshing
  expect(state).toMatchObject({ items: [0, 1, 2, 3], status: 'loadmore', page: 2 })
  await loadMore()
  expect(state.items).toEqual([0, 1, 2, 3, 4, 5])
})

it('asks again for all that could not be read anew', async () => {
  const fetch = serve(7)
  const { state, search, loadMore, refresh, fetchPage } = usePagedList(fetch, { limit: 2 })
  await search()
  await loadMore()
  // One of the two requests fails. Both are awaited together, so neither answer is applied, and
  // the list remembers page 1 as the place to begin again. That is why fetchPage asks for pages 1
  // and 2 and not for page 2 alone.
  fetch.mockRejectedValueOnce(new Error('offline'))
  await refresh()
  expect(state).toMatchObject({ items: [1, 2, 3, 4], status: 'error' })
  fetch.mockClear()
  await fetchPage()
  expect(pagesAsked(fetch)).toEqual([1, 2])
  expect(state).toMatchObject({ items: [1, 2, 3, 4], status: 'loadmore' })
})

it('answers another question after each search and once it was cleared', async () => {
  const { state, search, loadMore, refresh, clear } = usePagedList(serve(5), { limit: 2 })
  const questions = []
  // A search and a clear each raise the number, but the state takes it over only when rows arrive.
  // The six steps therefore give 1, 1, 1, 2, 2, 3: after the clear the 2 stands until the refresh
  // has been answered.
  for (const ask of [search, loadMore, refresh, search, clear, refresh]) {
    await ask()
    questions.push(state.question)
  }
  const [first, more, same, second, cleared, third] = questions
  expect([more, same, cleared]).toEqual([first, first, second])
  expect(new Set([0, first, second, third]).size).toBe(4)
})

it('drops the answer to a search that was overtaken', async () => {
  // Keeps the resolvers in the order of the requests, so that the second can be answered before
  // the first.
  const answers: ((answer: { data: number[] }) => void)[] = []
  const fetch = () => new Promise<{ data: number[] }>((resolve) => answers.push(resolve))
  const { state, search, clear } = usePagedList(fetch)
  const searches = [search(), search()]
  answers[1]!({ data: [2] })
  await searches[1]
  expect(state).toMatchObject({ items: [2], loading: false })
  answers[0]!({ data: [1] })
  await searches[0]
  expect(state).toMatchObject({ items: [2], loading: false })

  const last = search()
  // A clear overtakes the running search as a newer one would, so the answer that follows leaves
  // the list empty.
  clear()
  answers[2]!({ data: [3] })
  await last
  expect(state).toMatchObject({ items: [], status: 'loading', loading: false, initialized: false })
})

it('stays busy until the newest request is answered', async () => {
  const fail = vi.fn().mockRejectedValueOnce(new Error('overtaken'))
  // The second request never settles, so any change seen after the first has failed could only
  // come from the overtaken one, which may touch neither loading nor the error.
  fail.mockReturnValueOnce(new Promise(() => {}))
  const { state, error, search } = usePagedList(fail)
  const overtaken = search()
  void search()
  await overtaken
  expect(state).toMatchObject({ status: 'loading', loading: true })
  expect(error.value).toBeNull()
})

it('keeps what it has when a page fails, and asks for that page again', async () => {
  const fetch = serve(5)
  const { state, error, search, loadMore, fetchPage } = usePagedList(fetch, { limit: 2 })
  const failure = new Error('offline')
  await search()
  fetch.mockRejectedValueOnce(failure)
  await loadMore()
  expect(state).toMatchObject({ items: [1, 2], status: 'error', loading: false })
  expect(error.value).toBe(failure)
  // With the status 'error' loadMore holds back and the count stays at 2; fetchPage is what
  // repeats the failed page.
  await loadMore()
  expect(fetch).toHaveBeenCalledTimes(2)
  await fetchPage()
  expect(state).toMatchObject({ items: [1, 2, 3, 4], status: 'loadmore' })
  expect(error.value).toBeNull()
})

describe('after items were removed', () => {
  async function openWithout(removed: number[]) {
    const fetch = serve(7)
    const list = usePagedList(fetch, { limit: 2, keyOf: itself })
    await list.search()
    await list.loadMore()
    // Changed in place, since the mock keeps reading this same array and would not notice a new
    // one. The filter has run before the splice empties it.
    fetch.rows.splice(0, Infinity, ...fetch.rows.filter((row) => !removed.includes(row)))
    list.removeItem((item) => removed.includes(itself(item)))
    return list
  }

  // Pages 1 and 2 were read, two rows each. With 1 gone, page 2 is read again: it now holds 4 and
  // 5, and the repeated 4 is dropped. With 1, 2 and 3 gone, the three count as two pages, so 2 + 1
  // - 2 leads back to page 1, which now holds 4 and 5.
  it.each([
    [[1], [2, 3, 4, 5]],
    [[1, 2, 3], [4, 5]],
  ])('misses nobody who moved up when %j went', async (removed, items) => {
    const { state, loadMore } = await openWithout(removed)
    expect(state).toMatchObject({ total: 7 - removed.length, status: 'loadmore' })
    await loadMore()
    expect(state.items).toEqual(items)
  })

  it('goes on when all that was shown is gone', async () => {
    const { state } = await openWithout([1, 2, 3, 4])
    // removeItem itself asks for more once nothing is left, and returns no promise, hence the
    // waiting. Four removed rows are two pages, so page 1 is read again and brings 5 and 6.
    await vi.waitFor(() => expect(state).toMatchObject({ items: [5, 6], status: 'loadmore' }))
  })

  it('has no data once the last one is gone', async () => {
    const { state, search, removeItem } = usePagedList(serve(2))
    await search()
    removeItem((item) => item === 1)
    expect(state).toMatchObject({ items: [2], status: 'nomore' })
    // All pages were read, so emptying the list sets 'nodata' at once, without a request.
    removeItem((item) => item === 2)
    expect(state).toMatchObject({ items: [], status: 'nodata' })
  })
})
