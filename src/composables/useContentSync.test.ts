import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { toFeedCard, type FeedCard } from '@/services/feed/cards'
import { contentApi } from '@/services/feed/contentApi'
import type { ContentRecord } from '@/services/feed/records'
import type { ApiResult } from '@/services/request/client'
import { emit } from '@/shell/events'
import { pressBack, pushPage } from '@/shell/pages/stack'
import { openPages } from '@/shell/pages/testing'
import { store } from '@/store'
import { useContentSync } from './useContentSync'

vi.mock('@/services/feed/contentApi')

const { detail, comments } = vi.mocked(contentApi)
const answer = <T>(data: T) => ({ data }) as ApiResult<T>
const like = { is_user_like: true, like_number: 8 }
let rows: ContentRecord[]
let cards: FeedCard[]
const group = { id: 5, kind: 'video-group', likes: 0 }
let sync: ReturnType<typeof useContentSync>

beforeEach(async () => {
  detail.mockReset().mockResolvedValue(answer({ id: 5, like_number: 7, comment_count: 2 }))
  comments.mockReset().mockResolvedValue(answer({ data: [], total: 3 }))
  rows = [{ id: 5, like_number: 7 }, { id: 6 }]
  cards = rows.map((row) => toFeedCard(row))
  const list = {
    setup() {
      sync = useContentSync(
        () => [rows],
        () => [[...cards, group]],
      )
      return () => null
    },
  }
  await openPages({ list, other: () => null })
})

/** Answers of the server that come when the test says so, each with its own number of likes. */
function holdDetails(): ((likes: number) => Promise<unknown>)[] {
  const answers: ((likes: number) => Promise<unknown>)[] = []
  detail.mockImplementation(
    () =>
      new Promise((resolve) =>
        answers.push((like_number) => {
          resolve(answer({ id: 5, like_number }))
          return flushPromises()
        }),
      ),
  )
  return answers
}

it('shows a like in every list, but on the post alone', () => {
  emit('content.updated', { id: '5', changes: like })
  expect(rows).toEqual([{ id: 5, ...like }, { id: 6 }])
  expect(cards.map(({ liked, likes }) => [liked, likes])).toEqual([[true, 8], [false, 0]])
  expect(group.likes).toBe(0)
})

it('keeps a like over a list that was asked for before, not over a newer one', () => {
  const before = sync.beginRequest()
  emit('content.updated', { id: 5, changes: like })
  const after = sync.beginRequest()
  const page = () => answer({ data: [{ id: 5, like_number: 7, title: '你好' }] })
  expect(sync.applyResult(page(), before).data.data).toEqual([{ id: 5, title: '你好', ...like }])
  expect(sync.applyResult(page(), after)).toEqual(page())
})

it('shows who has signed up for an activity, and what the member can do next', async () => {
  const activity = { status: 'wait_pay', currentApply: { id: 31 }, activity: {}, activityApplyUsers: [{ id: 30 }] }
  detail.mockResolvedValue(answer({ id: 5, ...activity }))
  await sync.refresh({ id: 5 })
  expect(cards[0]!.activity).toMatchObject({ status: 'wait_pay', currentApplyId: 31, applicants: 1 })
})

it('believes the newer of two answers, whichever comes last', async () => {
  const answers = holdDetails()
  emit('content.updated', { id: 5 })
  emit('content.updated', { id: 5 })
  await answers[1]!(9)
  await answers[0]!(1)
  expect([rows[0]!.like_number, cards[0]!.likes]).toEqual([9, 9])
})

it('takes no like back by an answer from before it, but takes the comments from there', async () => {
  const answers = holdDetails()
  emit('content.updated', { id: 5 })
  emit('content.updated', { id: 5, changes: like })
  await answers[0]!(7)
  expect(cards[0]).toMatchObject({ liked: true, likes: 8, comments: 3 })
})

it('drops what was asked for in the name of somebody else', async () => {
  const answers = holdDetails()
  emit('content.updated', { id: 5 })
  await store.dispatch('session/completeLogin', { accessToken: 'token', userId: '7' })
  await answers[0]!(9)
  expect(cards[0]!.likes).toBe(7)
})

it.each([
  [{ total: 3 }, 3],
  [{ total: '4' }, 4],
  [{ total: -1 }, 2],
  [{ total: 'many' }, 2],
  [{}, 2],
])('counts the comments of a page with %j as %i', async (page, count) => {
  comments.mockResolvedValue(answer({ data: [], ...page } as object))
  await sync.refresh({ id: 5 })
  expect(cards[0]!.comments).toBe(count)
})

it('asks again at the next show for what had failed', async () => {
  detail.mockRejectedValueOnce(new Error('offline'))
  await sync.refresh({ id: 5 })
  expect(cards[0]).toMatchObject({ likes: 7, comments: 3 })
  detail.mockResolvedValue(answer({ id: 5, like_number: 9 }))
  for (const _ of [1, 2]) {
    await pushPage('/other')
    await pressBack()
    await flushPromises()
    expect([cards[0]!.likes, detail.mock.calls.length]).toEqual([9, 2])
  }
})

it('asks for no post that is not shown', async () => {
  await sync.refresh({ id: 99 })
  expect(detail).not.toHaveBeenCalled()
})
