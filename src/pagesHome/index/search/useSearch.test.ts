/*
 * Runs the search composable inside a bare page and checks which requests its tabs, keywords and
 * position lead to. Opening stubs the tabs first, since they are loaded at once and the first one
 * is opened. Location is refused unless a test grants it, which makes the fixed point in the city
 * the usual start for organisations.
 */
import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { getGcjLocation } from '@/services/location/picker'
import { requestLocationPermission } from '@/services/permissions/requests'
import { searchApi } from '@/services/search/api'
import { emit } from '@/shell/events'
import { openPages } from '@/shell/pages/testing'
import { useSearch } from './useSearch'

vi.mock('@/services/location/picker')
vi.mock('@/services/permissions/requests')

const tabs = ['dynamic', 'businesses', 'branch', 'user'].map((value) => ({ value, label: value }))
const pageOf = (...ids: number[]) => ({ data: { data: ids.map((id) => ({ id })) } }) as never

beforeEach(() => {
  vi.spyOn(searchApi, 'feed').mockResolvedValue(pageOf(5, 6))
  vi.spyOn(searchApi, 'branches').mockResolvedValue(pageOf(1))
  // The second entry has no keyword and must not be offered. The type in the text shows which tab
  // was asked for.
  vi.spyOn(searchApi, 'hotKeywords').mockImplementation(
    async (type) => ({ data: [{ keyword: `热门 ${type}` }, {}] }) as never,
  )
  vi.mocked(requestLocationPermission).mockRejectedValue(new Error('reject'))
})

async function open(rows: object[] = tabs) {
  vi.spyOn(searchApi, 'tabs').mockResolvedValue({ data: rows } as never)
  // Filled in by the setup of the page, which runs before opening is done.
  let search!: ReturnType<typeof useSearch>
  await openPages({ search: { setup: () => ((search = useSearch()), () => null) } })
  await flushPromises()
  return search
}

const sent = (call: 'feed' | 'branches') =>
  vi.mocked(searchApi[call]).mock.calls.map(([query]) => query)

it('offers hot keywords, and searches a tab at once when a keyword is there already', async () => {
  const search = await open()
  // Without a keyword this must send nothing, as the empty list of queries below shows.
  search.search()
  expect(search.hotKeywords.value).toEqual(['热门 dynamic'])
  expect(sent('feed')).toEqual([])
  search.searchHot('茶')
  search.openTab('businesses')
  await flushPromises()
  expect(sent('feed')).toMatchObject([
    { keyword: '茶', data_type: 'dynamic', is_concern: 0 },
    { keyword: '茶', data_type: 'businesses' },
  ])
  search.clear()
  expect([search.hasSearched.value, search.posts.state.items]).toEqual([false, []])
})

it('drops what was found for the tab before', async () => {
  const search = await open()
  let answer = (_: never) => {}
  // Holds back the first search alone; the one for the next tab gets posts 5 and 6 straight away.
  vi.mocked(searchApi.feed).mockReturnValueOnce(new Promise((resolve) => (answer = resolve)))
  search.searchHot('茶')
  search.openTab('businesses')
  await flushPromises()
  // The late answer arrives after the newer one and must not replace it.
  answer(pageOf(1, 2, 3))
  await flushPromises()
  expect(search.posts.state.items.map(({ id, type }) => [id, type])).toEqual([
    [5, 'businesses'],
    [6, 'businesses'],
  ])
})

it('lists all organisations at once, from where the member is or the middle of the city', async () => {
  const search = await open()
  search.openTab('branch')
  await flushPromises()
  vi.mocked(requestLocationPermission).mockResolvedValue()
  vi.mocked(getGcjLocation).mockResolvedValue({ latitude: 22.5, longitude: 114, accuracy: 9 })
  // Organisations are the first tab here, so they are listed without a tab being opened. The
  // queries of both pages are counted together.
  const other = await open([tabs[2]!])
  expect(sent('branches')).toMatchObject([
    { title: '', lat: 23.129112, lng: 113.264385 },
    { title: '', lat: 22.5, lng: 114 },
  ])
  expect(other.organizations.state.items).toHaveLength(1)
})

it('lists organisations while the member thinks about the position, and again from there', async () => {
  // Must come before opening, so that the wait for the position runs on the fake clock.
  vi.useFakeTimers()
  let allow = () => {}
  vi.mocked(requestLocationPermission).mockReturnValue(new Promise((resolve) => (allow = resolve)))
  vi.mocked(getGcjLocation).mockResolvedValue({ latitude: 22.5, longitude: 114, accuracy: 9 })
  // Not awaited yet: opening can't end before the clock is moved on.
  const opening = open([tabs[2]!])
  await vi.advanceTimersByTimeAsync(2000)
  await opening
  // After two seconds without a decision the list starts from the middle of the city.
  expect(sent('branches')).toMatchObject([{ lat: 23.129112 }])
  allow()
  await vi.advanceTimersByTimeAsync(0)
  // Permission given late starts the list over at page 1 from the real position.
  expect(sent('branches').slice(1)).toMatchObject([{ page: 1, lat: 22.5 }])
  vi.useRealTimers()
})

it('leaves the people to their own search, and sends on whether a tab is about those one follows', async () => {
  await open([tabs[3]!])
  expect(searchApi.hotKeywords).not.toHaveBeenCalled()
  // The server's '1' is text, but the query carries the number 1.
  const search = await open([{ ...tabs[0], is_concern: '1' }])
  search.searchHot('茶')
  expect(sent('feed')).toMatchObject([{ is_concern: 1 }])
})

it('keeps a deleted post out, and can be asked for its tabs again', async () => {
  const search = await open()
  search.searchHot('茶')
  await flushPromises()
  // The event names the post by text, the rows by number. The feed still answers with 5 and 6, so
  // the refresh has to leave 5 out again.
  emit('content.deleted', { id: '5' })
  await search.refresh()
  expect(search.posts.state.items.map(({ id }) => id)).toEqual([6])

  // An empty answer counts as failed too, and loading again opens the first tab.
  const empty = await open([])
  expect(empty.tabsFailed.value).toBe(true)
  vi.mocked(searchApi.tabs).mockResolvedValue({ data: tabs } as never)
  await empty.loadTabs()
  expect([empty.tabsFailed.value, empty.tab.value]).toEqual([false, tabs[0]])
})
