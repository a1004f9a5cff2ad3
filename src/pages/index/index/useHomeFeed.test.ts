import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { homeApi } from '@/services/feed/homeApi'
import type { ContentRecord } from '@/services/feed/records'
import { emit } from '@/shell/events'
import { pushPage, backPage } from '@/shell/pages/stack'
import { openPages } from '@/shell/pages/testing'
import { store } from '@/store'
import { useHomeFeed } from './useHomeFeed'

vi.mock('./markHome')
// Nothing is drawn here.
vi.mock('@/shell/painted')
vi.mock('@/services/feed/homeApi', () => ({ homeApi: { homeFeed: vi.fn() } }))

const homeFeed = vi.mocked(homeApi.homeFeed)
/** What the server holds, newest first. */
let posts: ContentRecord[]

const idsOf = (list: { state: { items: { id?: unknown }[] } }) => list.state.items.map(({ id }) => id)
const asked = () => homeFeed.mock.calls.map(([{ is_auth, page }]) => `${is_auth}:${page}`)

async function open() {
  let feed!: ReturnType<typeof useHomeFeed>
  await openPages({
    'pages/index/index': { setup: () => ((feed = useHomeFeed()), () => null) },
    other: { render: () => null },
  })
  await flushPromises()
  return feed
}

beforeEach(() => {
  store.commit('session/CLEAR_SESSION')
  posts = Array.from({ length: 50 }, (_, index) => ({ id: 50 - index }))
  homeFeed.mockReset().mockImplementation(async ({ page, limit }) => {
    const [from, size] = [(Number(page) - 1) * Number(limit), Number(limit)]
    const last_page = Math.ceil(posts.length / size)
    const data = { data: posts.slice(from, from + size), current_page: Number(page), last_page }
    return { data } as never
  })
})

it('loads each tab when it is first looked at, and shows no post twice', async () => {
  const feed = await open()
  const [all, square] = feed.tabs
  expect(asked()).toEqual(['0:1'])
  posts.unshift({ id: 51 })
  await all.list.loadMore()
  expect(idsOf(all.list)).toEqual(Array.from({ length: 39 }, (_, index) => 50 - index))

  feed.switchTab('square')
  feed.switchTab('all')
  await flushPromises()
  feed.switchTab('square')
  await flushPromises()
  expect(asked()).toEqual(['0:1', '0:2', '1:1'])
  expect(idsOf(square.list)).toHaveLength(20)
})

it('asks for the first posts again when they have not come and the network is back', async () => {
  homeFeed.mockRejectedValueOnce(new Error('offline'))
  const feed = await open()
  expect(feed.current.value.list.error.value).toBeTruthy()
  emit('app.networkReady')
  emit('app.networkReady')
  await flushPromises()
  expect(idsOf(feed.current.value.list)).toHaveLength(20)
  expect(asked()).toEqual(['0:1', '0:1'])
})

it('drops what was deleted from all tabs', async () => {
  const feed = await open()
  feed.switchTab('square')
  await flushPromises()
  emit('content.deleted', { id: '49' })
  emit('activity.delete', 48)
  expect(feed.tabs.map(({ list }) => idsOf(list).slice(0, 2))).toEqual([
    [50, 47],
    [50, 47],
  ])
})

it('reads all that is shown anew after changes elsewhere, once the page is seen again', async () => {
  const feed = await open()
  await feed.tabs[0].list.loadMore()
  await pushPage('/other')
  posts.unshift({ id: 51 })
  emit('home.refresh')
  emit('publishActivity.publish.success')
  await flushPromises()
  expect(asked()).toEqual(['0:1', '0:2'])
  await backPage()
  await vi.waitFor(() => expect(idsOf(feed.tabs[0].list)[0]).toBe(51))
  expect(idsOf(feed.tabs[0].list)).toHaveLength(40)
  expect(asked()).toEqual(['0:1', '0:2', '0:1', '0:2'])
})

it('shows another member their own likes', async () => {
  const feed = await open()
  posts[0]!.is_user_like = true
  await store.dispatch('session/completeLogin', { accessToken: 'a', userId: '7' })
  await flushPromises()
  expect(feed.current.value.list.state.items[0]).toMatchObject({ liked: true })
})
