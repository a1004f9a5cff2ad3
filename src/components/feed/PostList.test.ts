import { flushPromises } from '@vue/test-utils'
import { h, reactive } from 'vue'
import { beforeEach, expect, it, vi } from 'vitest'
import type { PagedList } from '@/composables/usePagedList'
import type { PostCard } from '@/composables/usePostList'
import { toFeedCard } from '@/services/feed/cards'
import { navigation } from '@/services/navigation'
import { on } from '@/shell/events'
import { openPages } from '@/shell/pages/testing'
import AppCommentPost from './AppCommentPost.vue'
import AppContentShareSheet from './AppContentShareSheet.vue'
import FeedContentCard from './FeedContentCard.vue'
import PostList from './PostList.vue'

vi.mock('@/services/tracking/autoTrack')

const poster = 'https://example.com/poster.png'
const raw = { id: 5, data_type: 'telegram', content: '茶', telegram: { image: poster }, user: { id: 7, name: '林' } }

beforeEach(() => void vi.spyOn(navigation, 'push').mockResolvedValue())

async function show({ hidesAuthors = false } = {}) {
  const post: PostCard = { ...toFeedCard(raw), raw }
  const state = reactive({ items: [post], status: 'nomore', loading: false, page: 1 })
  const list = { state, error: { value: null }, keyOf: () => 5 } as unknown as PagedList<PostCard>
  const gate = vi.fn()
  const { wrapper } = await openPages({
    posts: () => h(PostList, { list, gate, pageKey: 'posts', hidesAuthors }),
  })
  return { wrapper, gate, state, card: () => wrapper.getComponent(FeedContentCard) }
}

it.each([
  [false, 1, 0],
  [true, 0, 1],
])('where authors are hidden: %s, a tap opens %i pages and asks %i times for the sign-in', async (hidesAuthors, opened, asked) => {
  const { card, gate } = await show({ hidesAuthors })
  await card().get('.avatar').trigger('click')
  expect([vi.mocked(navigation.push).mock.calls.length, gate.mock.calls.length]).toEqual([opened, asked])
})

it('shares a post without a title by its text, and good news with its poster', async () => {
  vi.stubGlobal('hostServices', { share: { isInstalled: async () => true } })
  const { wrapper, card } = await show()
  card().vm.$emit('share', card().props('item'))
  await flushPromises()
  expect(wrapper.getComponent(AppContentShareSheet).emitted('share')).toMatchObject([
    [{ id: 5, data_type: 'telegram', shareTitle: '茶', imgs: [poster] }],
  ])
})

it('stops the video when other posts are on their way', async () => {
  const { wrapper, card, state } = await show()
  card().vm.$emit('playVideo', 5)
  await wrapper.vm.$nextTick()
  expect(card().props('activeVideoId')).toBe('5')
  state.loading = true
  await wrapper.vm.$nextTick()
  await wrapper.vm.$nextTick()
  expect(card().props('activeVideoId')).toBe('')
})

it('tells all lists of a comment that was sent, not of one that failed', async () => {
  const heard = vi.fn()
  const stop = on('content.updated', heard)
  const { wrapper } = await show()
  for (const success of [false, true]) {
    wrapper.getComponent(AppCommentPost).vm.$emit('done', { success, content_id: 5 })
  }
  expect(heard.mock.calls.map(([event]) => event)).toEqual([{ id: 5 }])
  stop()
})
