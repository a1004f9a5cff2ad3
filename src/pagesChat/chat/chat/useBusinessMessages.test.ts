import { beforeEach, expect, it, vi } from 'vitest'
import { fakeChat } from '@/services/im/testing'
import { openChat, server, startServer } from './testing'
import { useBusinessMessages } from './useBusinessMessages'

vi.mock('@/shell/http')
vi.mock('@/chat', async (original) => ({
  ...(await original<object>()),
  chat: (await import('@/services/im/testing')).fakeChat,
}))

beforeEach(() => startServer())

it('says that a message was refused', async () => {
  server.allowance = { canSendNum: 0, chatStatus: 'blocked' }
  const { room, sending } = openChat()
  expect(await useBusinessMessages(room, sending).sendInTime('text', () => '您好')).toBe(false)
})

it('lets go of the member once a message stands in the list, though it is long on its way', async () => {
  server.allowance = { canSendNum: 2, chatStatus: '' }
  vi.mocked(fakeChat.messages.send).mockReturnValue(new Promise(() => {}))
  const { conversation, room, sending } = openChat()
  const { sendInTime } = useBusinessMessages(room, sending)
  expect(await sendInTime('text', () => '您好')).toBe(true)
  expect(conversation.msg.loaded).toMatchObject([{ body: '您好' }])
})
