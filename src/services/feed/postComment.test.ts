import { expect, it, vi } from 'vitest'
import { answerLost, serverWith } from '@/services/request/testing'
import { sendRequest } from '@/shell/http'
import { store } from '@/store'
import { postComment } from './postComment'

vi.mock('@/services/tracking/appMonitor')
vi.mock('@/shell/http')

const own = { user: { id: 5 }, content: '周五前要', created_at: String(Date.now()) }

it.each<[string, object[], string | undefined, boolean]>([
  ['a comment that has arrived', [own], undefined, true],
  ['a reply that has arrived', [{ reply_comment: [own] }], '8', true],
  ['a comment that only a reply is like', [{ reply_comment: [own] }], undefined, false],
  ['what somebody else has written', [{ ...own, user: { id: 6 } }], undefined, false],
])('without an answer of the server, looks for %s', async (_, comments, reply_comment_id, hasArrived) => {
  store.commit('user/SET_PROFILE', { id: 5 })
  vi.mocked(sendRequest).mockImplementation(
    serverWith({
      '/content/comment/add': answerLost,
      '/content/comment/list': () => ({ data: { data: comments } }),
    }),
  )
  const sending = postComment({ content_id: 1, reply_comment_id, content: own.content })
  expect(await sending.then(() => true, () => false)).toBe(hasArrived)
})
