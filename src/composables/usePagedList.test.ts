import { describe, expect, it, vi } from 'vitest'
import { usePagedList, type ListOptions } from './usePagedList'

interface Query {
  page: number
  limit: number
}

/** A server with that many rows, each a number from 1. */
function serve(count: number) {
  return vi.fn(async ({ page, limit }: Query) => {
    const rows = Array.from({ length: count }, (_, index) => index + 1)
    const data = rows.slice((page - 1) * limit, page * limit)
    const last_page = Math.max(1, Math.ceil(count / limit))
    return { data: { data, current_page: page, last_page, total: count } as unknown }
  })
}

const open = (fetch: ReturnType<typeof serve>, options?: ListOptions) =>
  usePagedList<number>(fetch, options)

it('grows until the last page', async () => {
  const fetch = serve(5)
  const { state, search, loadMore } = open(fetch, { limit: '2' })
  expect(state).toMatchObject({ status: 'loading', initialized: false })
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

it.each([
  ['an empty page', { data: [], current_page: 1, last_page: 1, total: 0 }, 'nodata', 0, 1],
  ['a bare list', [1, 2], 'nomore', 2, 1],
  ['an empty bare list', [], 'nodata', 0, 1],
  ['no data', null, 'nodata', 0, 1],
  ['a page without totals', { data: [1, 2], last_page: 0, total: null }, 'nomore', 2, 1],
  ['a first page of many', { data: [1], last_page: '4', total: '9' }, 'loadmore', 9, 4],
])('reads %s', async (_, data, status, total, lastPage) => {
  const { state, search } = open(vi.fn(async () => ({ data })))
  await search()
  expect(state).toMatchObject({ status, total, lastPage })
})

it('makes its items with a formatter', async () => {
  const { state, search } = usePagedList<number, string>(serve(2))
  await search({ formatter: (rows) => rows.map((row) => `no. ${row}`) })
  expect(state.items).toEqual(['no. 1', 'no. 2'])
})

it('drops the answer to a search that was overtaken', async () => {
  const answers: ((answer: { data: unknown }) => void)[] = []
  const { state, search } = open(vi.fn(() => new Promise((resolve) => answers.push(resolve))))
  const searches = [search(), search()]
  answers[1]!({ data: [2] })
  await searches[1]
  expect(state).toMatchObject({ items: [2], loading: false })
  answers[0]!({ data: [1] })
  await searches[0]
  expect(state).toMatchObject({ items: [2], loading: false })
})

it('stays busy until the newest request is answered', async () => {
  const fail = vi.fn().mockRejectedValueOnce(new Error('overtaken'))
  fail.mockReturnValueOnce(new Promise(() => {}))
  const { state, error, search } = open(fail)
  const overtaken = search()
  void search()
  await overtaken
  expect(state).toMatchObject({ status: 'loading', loading: true })
  expect(error.value).toBeNull()
})

describe('after a failure', () => {
  const failure = new Error('offline')

  it('keeps its items, and without a way to retry it ends there', async () => {
    const fetch = serve(5)
    const { state, error, search, loadMore } = open(fetch, { limit: 2 })
    fetch.mockRejectedValueOnce(failure)
    await search()
    expect(state.status).toBe('nodata')
    expect(error.value).toBe(failure)
    await search()
    fetch.mockRejectedValueOnce(failure)
    await loadMore()
    expect(state).toMatchObject({ items: [1, 2], status: 'nomore', loading: false })
  })

  it('asks for the same page again when it can be retried', async () => {
    const fetch = serve(5)
    const { state, search, loadMore, fetchPage } = open(fetch, { limit: 2, retryable: true })
    await search()
    fetch.mockRejectedValueOnce(failure)
    await loadMore()
    expect(state.status).toBe('error')
    await loadMore()
    expect(fetch).toHaveBeenCalledTimes(2)
    await fetchPage()
    expect(state).toMatchObject({ items: [1, 2, 3, 4], status: 'loadmore' })
  })
})

it('has no data once its last item is removed', async () => {
  const { state, search, removeItem } = open(serve(2))
  await search()
  removeItem((item) => item === 1)
  expect(state).toMatchObject({ items: [2], status: 'nomore' })
  removeItem((item) => item === 2)
  expect(state).toMatchObject({ items: [], status: 'nodata' })
})
