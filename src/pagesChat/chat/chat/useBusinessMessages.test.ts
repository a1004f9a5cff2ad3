import { beforeEach, expect, it, vi } from 'vitest'
import { fakeChat } from '@/services/im/testing'
import { toastState } from '@/shell/toast'
import { store } from '@/store'
import { buildMyBusinessCard } from './businessBodies'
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

it('offers the card only once it can name the member', async () => {
  store.commit('user/RESET')
  let profile: object = { code: 500, message: 'm' }
  await startServer({ '/v2/user/detail': () => profile })
  const { room, sending } = openChat()
  const { sendMyCard, isCardOpen } = useBusinessMessages(room, sending)
  await sendMyCard()
  expect([isCardOpen.value, toastState.toast.value?.text]).toEqual([false, '名片加载失败，请重试'])
  profile = { data: { id: 7, name: '周嘉宁' } }
  await sendMyCard()
  expect([isCardOpen.value, buildMyBusinessCard().name]).toEqual([true, '周嘉宁'])
})
