import { expect, it, vi } from 'vitest'
import { answerLost, serverWith } from '@/services/request/testing'
import { sendRequest } from '@/shell/http'
import { activityApi } from './api'

vi.mock('@/shell/http')

it.each([
  ['an activity', '/activity/apply/share/sign', () => activityApi.sign({ content_id: 3 })],
  ['a prize draw', '/activity/lottery/user/sign-in', () => activityApi.lotterySignIn({ name: '林晓彤', phone: '', icon: '' })],
])('asks again how a check-in at %s stands whose answer was lost, but not after a refusal', async (_, path, send) => {
  const server = vi.fn(() => ({ code: 400, message: '活动已结束' }) as object).mockReturnValueOnce(answerLost())
  server.mockReturnValueOnce({ message: '签到成功' })
  vi.mocked(sendRequest).mockImplementation(serverWith({ [path]: server }))
  expect((await send()).message).toBe('签到成功')
  await expect(send()).rejects.toThrow('活动已结束')
  expect(server).toHaveBeenCalledTimes(3)
})
