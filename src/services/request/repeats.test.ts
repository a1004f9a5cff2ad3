import { expect, it, vi } from 'vitest'
import { activityApi } from '@/services/activities/api'
import { authApi } from '@/services/auth/api'
import { cardApi } from '@/services/card/api'
import { demandApi } from '@/services/demands/api'
import { goodsApi } from '@/services/goods/api'
import { sendRequest } from '@/shell/http'
import { answerLost, serverWith } from './testing'

vi.mock('@/shell/http')

/** What isn't done twice when it is sent twice. */
it.each<[string, string, () => Promise<{ message: string }>]>([
  ['a check-in', '/activity/apply/share/sign', () => activityApi.sign({ content_id: 3 })],
  ['a prize draw', '/activity/lottery/user/sign-in', () => activityApi.lotterySignIn({ name: '林晓彤', phone: '', icon: '' })],
  ['an edited activity', '/activity/user/edit/3', () => activityApi.update(3, {})],
  ['an edited demand', '/businesses/edit/3', () => demandApi.update(3, {} as never)],
  ['edited goods', '/user/goods/edit/3', () => goodsApi.edit(3, {})],
  ['an Apple account', '/apple/bind', () => authApi.bindApple({ user: 'a', identityToken: 'b' })],
  ["a card's picture", '/user/card/edit/cover', () => cardApi.editCover({ card_img_url: 'a.png' })],
])('sends %s again when the answer was lost, but not after a refusal', async (_, path, send) => {
  const server = vi.fn(() => ({ code: 400, message: '活动已结束' }) as object).mockReturnValueOnce(answerLost())
  server.mockReturnValueOnce({ message: '操作成功' })
  vi.mocked(sendRequest).mockImplementation(serverWith({ [path]: server }))
  expect((await send()).message).toBe('操作成功')
  await expect(send()).rejects.toThrow('活动已结束')
  expect(server).toHaveBeenCalledTimes(3)
})
