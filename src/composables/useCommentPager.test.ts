import { ref } from 'vue'
import { beforeEach, expect, it, vi } from 'vitest'
import { contentApi } from '@/services/feed/contentApi'
import { feedback } from '@/services/feedback/feedback'
import type { ApiResult } from '@/services/request/client'
import { useCommentPager } from './useCommentPager'

vi.mock('@/services/feed/contentApi')

const { comments: ask } = vi.mocked(contentApi)
const [contentId, currentUserId] = [ref('5'), ref('7')]
/** Newest first, two on a page. */
let ids: number[]

function answer({ page }: Readonly<Record<string, unknown>>) {
  const start = (Number(page) - 1) * 2
  const data = ids.slice(start, start + 2).map((id) => ({ id }))
  return { data: { data, current_page: page, last_page: Math.ceil(ids.length / 2) } } as ApiResult<object>
}

beforeEach(() => {
  vi.spyOn(feedback, 'toast').mockReturnValue()
  ids = [5, 4, 3, 2, 1]
  contentId.value = '5'
  ask.mockReset().mockImplementation(async (query) => answer(query))
})

function openPager() {
  const pager = useCommentPager({ contentId, currentUserId, requestOptions: { guestReadable: true } })
  return { ...pager, shown: () => pager.comments.value.map(({ id }) => id) }
}

const pagesAsked = () => ask.mock.calls.map(([{ page }]) => page)

it('grows to the end, and reads all that was shown anew', async () => {
  const { load, shown, canLoadMore } = openPager()
  await load(true)
  await load()
  ids.unshift(6)
  await load()
  expect([shown(), canLoadMore.value]).toEqual([[5, 4, 3, 2, 1], false])
  await load()
  expect(pagesAsked()).toEqual([1, 2, 3])
  const reloaded = load(true)
  expect(pagesAsked()).toEqual([1, 2, 3, 1, 2, 3])
  await reloaded
  expect(shown()).toEqual([6, 5, 4, 3, 2, 1])
  ids = [6, 5, 4]
  await load(true)
  expect([shown(), canLoadMore.value]).toEqual([[6, 5, 4], false])
})

it('lets a reset wait for the page that is on its way, and a second call join it', async () => {
  const { load, shown } = openPager()
  await Promise.all([load(), load(), load(true)])
  expect([shown(), pagesAsked()]).toEqual([[5, 4], [1, 1]])
})

it('keeps the comments after a failure, and repeats what has failed', async () => {
  const { load, retry, shown, error, loading } = openPager()
  await load(true)
  ask.mockRejectedValueOnce(new Error(''))
  await load()
  expect([shown(), error.value, loading.value]).toEqual([[5, 4], '评论加载失败', false])
  expect(feedback.toast).toHaveBeenCalledWith('评论加载失败')
  await retry()
  expect([shown(), error.value]).toEqual([[5, 4, 3, 2], ''])
})

it('drops the answer about another post', async () => {
  const { load, shown } = openPager()
  const loaded = load(true)
  contentId.value = '6'
  await loaded
  expect(shown()).toEqual([])
})
