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
  const card = { id: 5, ...before }
  const sent = useContentLike().toggleLike(card)
  expect([card, heard]).toEqual([{ id: 5, ...after }, []])
  await sent
  expect(heard).toMatchObject([{ id: 5, changes: { is_user_like: after.liked, like_number: after.likes } }])
})

it('tells of the like though an older answer has taken it off the card', async () => {
  const card = { id: 5, liked: false, likes: 1, likeUsers: others }
  const sent = useContentLike().toggleLike(card)
  Object.assign(card, { liked: false, likes: 1, likeUsers: others })
  await sent
  expect(heard).toMatchObject([{ id: 5, changes: { is_user_like: true, like_number: 2 } }])
})

it('gives everything back when the server refuses', async () => {
  const toast = vi.spyOn(feedback, 'toast').mockReturnValue()
  send.mockRejectedValue(new Error('动态已删除'))
  const card = { id: 5, liked: false, likes: 1, likeUsers: others }
  const onChanged = vi.fn()
  await useContentLike().toggleLike(card, { onChanged })
  expect(card).toEqual({ id: 5, liked: false, likes: 1, likeUsers: others })
  expect([card.likeUsers === others, onChanged.mock.calls.length, heard]).toEqual([true, 2, []])
  expect(toast).toHaveBeenCalledWith('动态已删除')
})

it('keeps a like that the server knows of, though the call has failed', async () => {
  const toast = vi.spyOn(feedback, 'toast').mockReturnValue()
  toast.mockClear()
  send.mockRejectedValue(new Error('网络异常'))
  detail.mockResolvedValueOnce({ data: { id: 5, is_user_like: 1 } } as ApiResult<object>)
  const card = { id: 5, liked: false, likes: 1, likeUsers: others }
  await useContentLike().toggleLike(card)
  expect([card.liked, toast.mock.calls, heard.length]).toEqual([true, [], 1])
})

it('lets the lists ask what became of a like without an answer', async () => {
  vi.spyOn(feedback, 'toast').mockReturnValue()
  send.mockRejectedValue(new NetworkError())
  await useContentLike().toggleLike({ id: 5, liked: false, likes: 1, likeUsers: others })
  expect(heard).toEqual([{ id: 5 }])
})

it('takes one tap in a second, and none on a post whose like is still on its way', async () => {
  const { toggleLike } = useContentLike()
  const [slow, other] = [5, 6].map((id) => ({ id, liked: false, likes: 0, likeUsers: [] }))
  send.mockReturnValueOnce(new Promise(() => {}))
  void toggleLike(slow!)
  await toggleLike(other!)
  vi.advanceTimersByTime(1000)
  void toggleLike(slow!)
  await toggleLike(other!)
  expect(send.mock.calls).toEqual([['5'], ['6']])
})

it.each([
  [true, 0],
  [false, 1],
])('sends the like of a guest who has signed in and liked it before: %s', async (is_user_like, calls) => {
  detail.mockResolvedValue({ data: { id: 5, is_user_like, like_number: 4 } } as ApiResult<object>)
  let goOn = () => {}
  const { toggleLike } = useContentLike((like) => new Promise((done) => (goOn = () => done(like()))))
  const liked = toggleLike({ id: 5, liked: false, likes: 4, likeUsers: [] })
  await signIn('8')
  goOn()
  await liked
  expect([send.mock.calls.length, heard.map(({ changes }) => changes?.like_number)]).toEqual([
    calls,
    calls ? [5] : [],
  ])
})
