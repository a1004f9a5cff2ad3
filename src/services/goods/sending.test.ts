/*
 * Runs sendGoods with the chat client's readiness and sends both replaced, so nothing goes out.
 * Answers are queued one per call and used up in the order the people are mapped, so a friend's
 * place in the list decides the outcome.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import type { ImConversation } from '@/chat'
import { imClient } from '@/services/im'
import { ChatCountError } from '@/services/im/counting'
import { sendGoods } from './sending'

const blocked = new Error('该用户已将你屏蔽')

/** One friend for each answer. */
function answer(...failures: (Error | undefined)[]) {
  const send = vi.spyOn(imClient, 'sendToUser')
  for (const failure of failures) {
    if (failure) send.mockRejectedValueOnce(failure)
    else send.mockResolvedValueOnce({} as ImConversation)
  }
  return failures.map((_, id) => ({ id }))
}

beforeEach(() => {
  vi.spyOn(imClient, 'ensureReady').mockResolvedValue(true)
})

it('counts those who have got the goods, also where the server has not counted the message', async () => {
  // One arrives, one is refused and one arrives uncounted, which unlessArrived lets pass: 3 people
  // less 1 failure is 2.
  const friends = answer(undefined, blocked, new ChatCountError())
  await expect(sendGoods({ id: 12, title: '红茶', price: 0 }, friends)).resolves.toBe(2)
  const body = { version: 1, goodsId: '12', id: 12, title: '红茶', price: 0, path: '/pagesGoods/goodsDetail?id=12' }
  expect(imClient.sendToUser).toHaveBeenCalledWith({ id: 1 }, { type: 'goods-card', body: expect.objectContaining(body) })
})

it('fails with the first reason when nobody has', async () => {
  const friends = answer(blocked, new Error('offline'))
  // The very same error object has to come back, picked by the order of the people.
  await expect(sendGoods({ id: 12 }, friends)).rejects.toBe(blocked)
})
