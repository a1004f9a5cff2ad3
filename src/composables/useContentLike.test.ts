import { beforeEach, expect, it, vi } from 'vitest'
import { contentApi } from '@/services/feed/contentApi'
import type { ContentUpdatedEvent } from '@/services/feed/lists'
import { feedback } from '@/services/feedback/feedback'
import type { ApiResult } from '@/services/request/client'
import { NetworkError } from '@/services/request/errors'
import { on } from '@/shell/events'
import { store } from '@/store'
import { useContentLike } from './useContentLike'

vi.mock('@/services/feed/contentApi')

const { toggleContentLike: send, detail } = vi.mocked(contentApi)
const others = [{ id: 3, name: '陈嘉禾' }]
const me = { id: '7', name: '我' }
/** As the member sees it. */
const post = { id: 5, viewerId: '7', liked: false, likes: 1, likeUsers: others }
const heard: ContentUpdatedEvent[] = []
on('content.updated', (event) => heard.push(event))

beforeEach(async () => {
  vi.useFakeTimers()
  heard.length = 0
  send.mockReset().mockResolvedValue({} as ApiResult)
  await signIn('7')
  return () => vi.useRealTimers()
})

const signIn = (userId: string) =>
  store.dispatch('session/completeLogin', { accessToken: 'token', userId })

it.each([
  ['likes', { liked: false, likes: 1, likeUsers: others }, { liked: true, likes: 2, likeUsers: [...others, me] }],
  ['names a liker once', { liked: false, likes: 1, likeUsers: [me] }, { liked: true, likes: 2, likeUsers: [me] }],
  ['takes back', { liked: true, likes: 2, likeUsers: [me, ...others] }, { liked: false, likes: 1, likeUsers: others }],
  ['counts no less than 0', { liked: true, likes: 0, likeUsers: [] }, { liked: false, likes: 0, likeUsers: [] }],
])('%s at once, and tells other lists when the server agrees', async (_, before, after) => {
  const card = { ...post, ...before }
  const sent = useContentLike().toggleLike(card)
  expect([card, heard]).toEqual([{ ...post, ...after }, []])
  await sent
  expect(heard).toMatchObject([{ id: 5, changes: { is_user_like: after.liked, like_number: after.likes } }])
})

it('tells of the like though an older answer has taken it off the card', async () => {
  const card = { ...post }
  const sent = useContentLike().toggleLike(card)
  Object.assign(card, post)
  await sent
  expect(heard).toMatchObject([{ id: 5, changes: { is_user_like: true, like_number: 2 } }])
})

it('gives everything back when the server refuses', async () => {
  const toast = vi.spyOn(feedback, 'toast').mockReturnValue()
  send.mockRejectedValue(new Error('动态已删除'))
  const card = { ...post }
  const onChanged = vi.fn()
  await useContentLike().toggleLike(card, { onChanged })
  expect(card).toEqual(post)
  expect([card.likeUsers === others, onChanged.mock.calls.length, heard]).toEqual([true, 2, []])
  expect(toast).toHaveBeenCalledWith('动态已删除')
})

it('keeps a like that the server knows of, though the call has failed', async () => {
  const toast = vi.spyOn(feedback, 'toast').mockReturnValue()
  toast.mockClear()
  send.mockRejectedValue(new Error('网络异常'))
  detail.mockResolvedValueOnce({ data: { id: 5, is_user_like: 1 } } as ApiResult<object>)
  const card = { ...post }
  await useContentLike().toggleLike(card)
  expect([card.liked, toast.mock.calls, heard.length]).toEqual([true, [], 1])
})

it('lets the lists ask what became of a like without an answer', async () => {
  vi.spyOn(feedback, 'toast').mockReturnValue()
  send.mockRejectedValue(new NetworkError())
  await useContentLike().toggleLike({ ...post })
  expect(heard).toEqual([{ id: 5 }])
})

it('takes one tap in a second, and none on a post whose like is still on its way', async () => {
  const { toggleLike } = useContentLike()
  const [slow, other] = [{ ...post }, { ...post, id: 6 }]
  send.mockReturnValueOnce(new Promise(() => {}))
  void toggleLike(slow)
  await toggleLike(other)
  vi.advanceTimersByTime(1000)
  void toggleLike(slow)
  await toggleLike(other)
  expect(send.mock.calls).toEqual([['5'], ['6']])
})

it.each([
  [true, 0, 4],
  [false, 1, 5],
])('asks first whether a post is liked that a guest has read, and sends once what is new: %s', async (is_user_like, calls, likes) => {
  let answer = () => {}
  const read = { data: { id: 5, is_user_like, like_number: 4 } } as ApiResult<object>
  detail.mockReturnValue(new Promise((resolve) => (answer = () => resolve(read))))
  const card = { ...post, viewerId: '', likes: 4 }
  const { toggleLike } = useContentLike()
  const liked = toggleLike(card)
  vi.advanceTimersByTime(1000)
  await toggleLike(card)
  expect([card.liked, send.mock.calls]).toEqual([true, []])
  answer()
  await liked
  expect([send.mock.calls.length, heard.map(({ changes }) => changes?.like_number)]).toEqual([calls, [likes]])
})
