// @vitest-environment node
import { describe, expect, it } from 'vitest'
import { startBackend } from '../testing'

type Row = Record<string, string>

/**
 * One backend serves all tests in here, which works because they only read from it.
 */
const { guest, app } = startBackend()
/**
 * The high limit keeps whole lists on one page, so that totals and orders can be compared. A query
 * with its own `limit` replaces it, as that comes later in the spread.
 */
const read = async (path: string, query: Record<string, string> = {}) =>
  (await guest.get(`${path}?${new URLSearchParams({ limit: '600', ...query })}`)).data

describe('a search for posts', () => {
  it.each([
    ['the author', '苏芷晴', 'dynamic'],
    ['the company', '岭南茶业', 'dynamic'],
    ['the trade', '餐饮连锁', 'businesses'],
    ['a topic', '#我的第一单#', 'dynamic'],
    ['words that stand apart', '周嘉宁  工厂', 'dynamic'],
  ])('finds some by %s, and not all', async (_, keyword, data_type) => {
    const [found, all] = [await read('/circle/list', { keyword, data_type }), await read('/circle/list', { data_type })]
    expect(found.total).toBeGreaterThan(0)
    // A keyword that was ignored would find everything, so staying below half of all posts shows
    // that it really filters.
    expect(found.total).toBeLessThan(all.total / 2)
  })

  it('suggests what finds posts of the same kind', async () => {
    for (const data_type of ['dynamic', 'businesses', 'activities']) {
      const rows: Row[] = await read('/circle/search/keyword', { data_type, limit: '5' })
      expect(rows).toHaveLength(5)
      for (const { keyword = '' } of rows) {
        // Each suggestion is searched for within its own kind, since a word that finds posts of
        // another kind would lead to an empty page here.
        expect((await read('/circle/list', { data_type, keyword })).total).toBeGreaterThan(0)
      }
    }
  })
})

it('knows a topic by its name, whatever its marks', async () => {
  // The same name is asked for with narrow and with wide marks, and both must give the same page.
  const [plain, wide] = [await read('/circle/topic', { topic: '#我的第一单#' }), await read('/circle/topic', { topic: '＃我的第一单＃' })]
  expect(plain.total).toBeGreaterThan(3)
  expect(wide).toEqual(plain)
  // A topic has to match as a whole: its beginning alone finds nothing, unlike a keyword in a
  // search.
  expect((await read('/circle/topic', { topic: '#我的第一#' })).total).toBe(0)
})

it('lists organisations by their size or distance, and finds them by trade', async () => {
  const point = { lat: '23.0', lng: '113.05' }
  const titles = async (path: string, query: Record<string, string>) =>
    (await read(path, query)).data.map(({ title }: Row) => title)
  const byNumber = (await read('/branch/list', { sortBy: 'number', sortOrder: 'asc' })).data
  const numbers = byNumber.map(({ number }: Row) => Number(number))
  // Compares with a sorted copy, by value and not as text, where 10 would stand before 9.
  expect(numbers).toEqual(numbers.toSorted((one: number, other: number) => one - other))
  expect((await titles('/branch/list', { sortBy: 'distance', sortOrder: 'asc', ...point }))[0]).toBe('佛山分会')
  expect(await titles('/commerce/club/list', { title: '茶叶' })).toEqual(['岭南茶业协会'])
})

it('gives each article a page of its own', async () => {
  // Follows the path of a reader: from a tag to its articles, and from the first article to the
  // page behind its `href`, which must show both the title and the name of the tag.
  const [tag] = await read('/tag/list', { type: '13', is_all: '1', is_only_child: '1' })
  const { data } = await read('/third/content/list', { tag_id: tag.id })
  const page = await (await app.request(data[0].href)).text()
  expect(page).toContain(`<h1>${data[0].title}</h1>`)
  expect(page).toContain(tag.tag_name)
})
