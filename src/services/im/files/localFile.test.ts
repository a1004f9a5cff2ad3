import { beforeEach, expect, it, vi } from 'vitest'
import type { ImConversation } from '@/chat'
import { imService } from '@/services/im'
import { enterApp, fakeChat, fakeConversation, imIdOf } from '@/services/im/testing'
import { serverWith } from '@/services/request/testing'
import { sendRequest } from '@/shell/http'
import type { LocalFile } from './localFile'

vi.mock('@/shell/http')
vi.mock('@/chat', async (original) => ({
  ...(await original<object>()),
  chat: (await import('@/services/im/testing')).fakeChat,
}))

const { sendLocalFile, retryMessage } = imService
const upload = vi.fn(async ({ cloudPath }: { cloudPath: string }) => ({ fileID: `cloud://${cloudPath}` }))
const send = vi.fn()
let canSendNum: number
let talk: ImConversation

beforeEach(async () => {
  vi.spyOn(console, 'error').mockReturnValue()
  Object.assign(fakeChat, { files: { upload } })
  upload.mockClear()
  vi.spyOn(fakeChat.messages, 'send').mockImplementation(async ({ type, body }) => {
    send({ type, ...(body as object) })
    return { _id: 'a', create_time: 1 }
  })
  send.mockReset()
  canSendNum = -1
  const allowance = async () => ({ data: { canSendNum } })
  const answers = { '/im/chat/num': allowance, '/im/record/chat/num': allowance }
  vi.mocked(sendRequest).mockImplementation(serverWith(answers))
  await enterApp('7')
  await imService.login()
  talk = fakeConversation('single_im-8', { friend_uid: imIdOf('8') })
})

it.each<[LocalFile, RegExp, object]>([
  [
    { type: 'image', file: { path: 'blob:a', size: 9, name: 'a.PNG', width: 4, height: 3 } },
    /^chat\/im-7\/image\/\d{13}\.PNG$/,
    { size: 9, name: 'a.PNG', width: 4, height: 3 },
  ],
  [{ type: 'video', file: { path: 'blob:a' } }, /\/video\/\d{13}\.mp4$/, { size: 0, name: expect.stringMatching(/^video-\d{13}$/) }],
])('uploads %j, then sends it', async (file, cloudPath, body) => {
  await sendLocalFile(talk, file)
  expect(upload.mock.lastCall?.[0]).toEqual({ filePath: 'blob:a', cloudPath: expect.stringMatching(cloudPath) })
  expect(send.mock.calls).toEqual([[{ type: file.type, url: expect.stringMatching(/^cloud:/), ...body }]])
  expect(talk.msg.loaded).toMatchObject([{ state: 100 }])
})

it('shows the message at once, and uploads again when it is sent again', async () => {
  upload.mockImplementationOnce(async () => {
    expect(talk.msg.loaded).toMatchObject([{ state: 0, about_msg_id: 'b', body: { url: 'blob:a' } }])
    throw new Error('offline')
  })
  const file: LocalFile = { type: 'image', file: { path: 'blob:a' }, aboutMsgId: 'b' }
  await expect(sendLocalFile(talk, file)).rejects.toThrow('offline')
  const message = talk.msg.loaded[0]!
  expect([message.state, send.mock.calls.length]).toEqual([-200, 0])
  await retryMessage(talk, message)
  expect([message.state, upload.mock.calls.length, send.mock.calls.length]).toEqual([100, 2, 1])
})

it('marks what the server does not let through', async () => {
  canSendNum = 0
  await expect(sendLocalFile(talk, { type: 'image', file: { path: 'blob:a' } })).rejects.toThrow('聊天次数已用完')
  expect([talk.msg.loaded[0]?.state, send.mock.calls.length]).toEqual([-200, 0])
})

it.each([
  { type: 'file', file: { path: 'blob:a' } },
  { type: 'image', file: { path: '' } },
])('refuses %j', async (file) => {
  await expect(sendLocalFile(talk, file as LocalFile)).rejects.toThrow('文件信息无效')
  expect(talk.msg.loaded).toEqual([])
})
