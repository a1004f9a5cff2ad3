import { flushPromises } from '@vue/test-utils'
import { nextTick } from 'vue'
import { beforeEach, expect, it, vi } from 'vitest'
import type { PostCard } from '@/composables/usePostList'
import { feedback } from '@/services/feedback/feedback'
import type { ContentRecord } from '@/services/feed/records'
import { circleUserApi } from '@/services/people/api'
import type { ApiResult } from '@/services/request/client'
import { buildShareCard, pickShareImage } from '@/services/share/shareContent'
import { beginningOfPost } from './cardPost'
import { openConcern } from './testing'
import { usePosts } from './usePosts'

vi.mock('@/services/people/api')

const { userDynamics, setDynamicCardVisibility: change } = vi.mocked(circleUserApi)
const answer = <T>(data: T) => ({ code: 200, data }) as ApiResult<T>
let toast: ReturnType<typeof vi.spyOn>
let posts: ContentRecord[]

beforeEach(() => {
  localStorage.clear()
  vi.spyOn(console, 'log').mockReturnValue()
  toast = vi.spyOn(feedback, 'toast').mockReturnValue()
  posts = [{ id: 1 }, { id: 2, show_on_card: 1 }, { id: 3, show_on_card: '0' }]
  userDynamics.mockImplementation(async () => answer({ data: structuredClone(posts) }))
  change.mockReset().mockImplementation(async ({ content_ids: [id], show_on_card }) => {
    posts.find((post) => post.id === id)!.show_on_card = show_on_card
    return answer({ updated: 1, show_on_card })
  })
})

async function openPosts() {
  const opened = await openConcern(usePosts)
  const { view, open } = opened.concern
  open()
  await flushPromises()
  const toggle = async (id: number) => {
    view.value.onToggleVisibility?.(view.value.list.state.items.find((post) => post.id === id)!)
    await flushPromises()
  }
  return { ...opened, view, toggle }
}

it('asks before the first post is hidden and before the first one is shown, then no more', async () => {
  const { toggle, ask } = await openPosts()
  await toggle(1)
  expect(ask.mock.lastCall?.[0]).toMatchObject({ title: '隐藏', content: '操作后访问名片用户将无法查看该动态' })
  expect(toast).toHaveBeenLastCalledWith('隐藏成功')
  await toggle(2)
  expect(ask).toHaveBeenCalledOnce()
  await toggle(3)
  expect(ask.mock.lastCall?.[0]).toMatchObject({ title: '显示' })
  expect(posts.map(({ show_on_card }) => show_on_card)).toEqual([0, 0, 1])
})

it('leaves a post as it was when it cannot be hidden, and asks again the next time', async () => {
  const { toggle, ask, view } = await openPosts()
  change.mockRejectedValueOnce(new Error('Internal error'))
  await toggle(2)
  expect(toast).toHaveBeenLastCalledWith('隐藏失败，请稍后重试')
  expect(view.value.list.state.items[1]?.raw.show_on_card).toBe(1)
  await toggle(2)
  expect(ask).toHaveBeenCalledTimes(2)
})

it('reads the posts anew for a viewer who no longer owns the card', async () => {
  const { view, state } = await openPosts()
  posts = [{ id: 1 }]
  state.isOwner = false
  await nextTick()
  expect(view.value.list.state.items).toEqual([])
  await flushPromises()
  expect(view.value.list.state.items).toMatchObject([{ id: 1 }])
})

it('reports a video once while it plays', async () => {
  const { view, report } = await openPosts()
  const [post] = view.value.list.state.items as [PostCard]
  view.value.onPlayVideo?.(post)
  view.value.onPlayVideo?.(post)
  expect(report.mock.calls).toEqual([['open_dynamic', { ownerUserId: '3', contentId: 1 }]])
})

it('hands on a post by its own words and pictures, whatever goods it shows', async () => {
  const imgs = ['https://a.example/1.png']
  posts = [{ id: 1, content: `<p>${'字'.repeat(29)}😀</p>`, imgs, user_goods: { cover: 'https://a.example/goods.png' } }]
  const { view, shareContent } = await openPosts()
  view.value.onShare?.(view.value.list.state.items[0]!)
  const [shared] = shareContent.mock.lastCall!
  expect(buildShareCard(shared).title).toBe('字'.repeat(29))
  expect(pickShareImage(shared)).toContain(imgs[0])
})

it('shows the first sixty letters of a post', () => {
  expect(beginningOfPost({ content: '🇨🇳'.repeat(60) })).toBe('🇨🇳'.repeat(60))
  expect(beginningOfPost({ content: '字'.repeat(61) })).toBe(`${'字'.repeat(60)}…`)
})
