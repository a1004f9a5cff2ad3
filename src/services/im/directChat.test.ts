import { beforeEach, describe, expect, it, vi } from 'vitest'
import { ChatCloudError, type ImConversation, type ImMessage } from '@/chat'
import type { ChatOptions } from '@/services/memberServices'
import { navigation } from '@/services/navigation'
import { toastState } from '@/shell/toast'
import { store } from '@/store'
import { imService } from '.'
import { ensureSingleConversation } from './conversations'
import { toBusinessId } from './member'
import { chatSceneOf } from './scene'
import { enterApp, fakeChat, fakeConversation, imIdOf } from './testing'

vi.mock('@/chat', async (original) => ({
  ...(await original<object>()),
  chat: (await import('./testing')).fakeChat,
}))

const { openDirectChat } = imService
const { conversations, users } = fakeChat
const chatWith = (member: string) => conversations.get({ user_id: imIdOf(member) })
const opened = () => vi.mocked(navigation.push).mock.calls
const toast = () => toastState.toast.value?.text

beforeEach(async () => {
  vi.spyOn(console, 'error').mockReturnValue()
  vi.spyOn(navigation, 'push').mockResolvedValue()
  localStorage.clear()
  await imService.logout()
  await enterApp('7')
})

describe('a chat with a member', () => {
  it.each([
    { userId: '', user_id: 8, id: 9 },
    { id: 8, raw: { user_id: 9 } },
    { raw: { user_id: 8, user: { id: 9 } } },
    { raw: { user: { id: 8 } } },
  ])('opens from %j', async (peer) => {
    await expect(openDirectChat(peer)).resolves.toBe('8')
    expect(opened()).toEqual([['/pagesChat/chat/chat', { conversation_id: 'single_im-8' }]])
  })

  it.each([
    [{}, '该用户缺少聊天账号'],
    [{ userId: 7 }, '不能和自己聊天'],
    [{ userId: 404 }, '对方尚未开通聊天'],
    [{ userId: 500 }, '聊天服务暂不可用'],
  ])('does not open from %j', async (peer, text) => {
    vi.spyOn(users, 'chatIdOf').mockImplementation(async (id) => {
      throw new ChatCloudError(id === '404' ? 1001 : 500, '')
    })
    await expect(openDirectChat(peer)).resolves.toBeNull()
    expect([toast(), opened()]).toEqual([text, []])
  })

  it('asks for an id once, and again for the next member', async () => {
    const ask = vi.spyOn(users, 'chatIdOf')
    await openDirectChat({ userId: 8 })
    await openDirectChat({ userId: 8 })
    expect(ask).toHaveBeenCalledOnce()
    await imService.logout()
    await openDirectChat({ userId: 8 })
    expect(ask).toHaveBeenCalledTimes(2)
  })

  it.each<ChatOptions>([
    { draft: '你好', prefill: '' },
    { prefill: '你好' },
    { draft: { type: 'text', payload: '你好', text: '' } },
    { draft: { type: 'text', body: '你好' } },
  ])('has a text wait in the input: %j', async (options) => {
    await openDirectChat({ userId: 8 }, options)
    expect(await chatWith('8')).toMatchObject({ chatInputContent: '你好' })
    expect(await chatWith('8')).not.toHaveProperty('businessDraft')
  })

  it('has anything else wait for the page, which gets a copy', async () => {
    const draft = { type: 'goods', payload: { id: 1 } }
    await openDirectChat({ userId: 8 }, { draft })
    draft.payload.id = 2
    expect(await chatWith('8')).toMatchObject({ businessDraft: { type: 'goods', payload: { id: 1 } } })
  })
})

describe('a question about goods', () => {
  it.each<[string, boolean, Partial<ImConversation>, object | undefined, string]>([
    ['from a feed card', true, { hidden: true }, undefined, 'goods_consult'],
    ['in a chat of the list', false, {}, undefined, 'goods_consult'],
    ['in a hidden chat', false, { hidden: true }, {}, ''],
    ['in a chat that only the cloud lists', false, { is_temp: true }, { hidden: false }, 'goods_consult'],
    ['in a chat that the cloud hides', false, { is_temp: true }, { hidden: true }, ''],
    ['in a new chat', false, { is_temp: true }, undefined, ''],
  ])('%s goes by its own rules or not', async (_, fromFeedCard, change, record, scene) => {
    vi.spyOn(conversations, 'get').mockResolvedValue(fakeConversation('c', change))
    vi.spyOn(conversations, 'record').mockResolvedValue(record)
    await openDirectChat({ userId: 8 }, { goodsConsult: true, fromFeedCard })
    expect(chatSceneOf(toBusinessId(7), 'c')).toBe(scene)
  })

  it('is not asked for another member than the one who began', async () => {
    vi.spyOn(conversations, 'get').mockResolvedValue(fakeConversation('c', { is_temp: true }))
    vi.spyOn(conversations, 'record').mockImplementation(async () => {
      await enterApp('9')
      return { hidden: false }
    })
    await openDirectChat({ userId: 8 }, { goodsConsult: true })
    expect([toast(), opened(), chatSceneOf(toBusinessId(9), 'c')]).toEqual(['聊天账号已切换', [], ''])
  })
})

describe('the conversation with a new friend', () => {
  const friend = imIdOf('8')
  beforeEach(() => imService.login())

  it.each<[string, object | undefined, object, object]>([
    ['made', undefined, {}, { adds: 1, changes: 0 }],
    ['left as it is', { hidden: true }, {}, { adds: 0, changes: 0 }],
    ['brought back', { hidden: true }, { reveal: true }, { adds: 0, changes: 1 }],
  ])('is %s', async (_, record, options, expected) => {
    vi.spyOn(conversations, 'record').mockResolvedValue(record)
    const add = vi.spyOn(conversations, 'addRecord')
    const change = vi.spyOn(conversations, 'changeRecord')
    await expect(ensureSingleConversation(friend, options)).resolves.toMatchObject({ id: 'single_im-8' })
    expect({ adds: add.mock.calls.length, changes: change.mock.calls.length }).toEqual(expected)
  })

  it('fails for oneself, without the cloud, and for another member', async () => {
    await expect(ensureSingleConversation(imIdOf('7'))).rejects.toThrow('好友账号异常')
    vi.spyOn(conversations, 'load').mockResolvedValueOnce(undefined)
    await expect(ensureSingleConversation(friend)).rejects.toThrow('会话同步未完成，请重试')
    const add = vi.spyOn(conversations, 'addRecord')
    vi.spyOn(conversations, 'record').mockImplementation(async () => void (await store.dispatch('session/clear')))
    await expect(ensureSingleConversation(friend)).rejects.toThrow('登录账号已切换')
    expect(add).not.toHaveBeenCalled()
  })
})

it('tells the newest messages of a chat with who wrote them, but not those that never arrived', async () => {
  await imService.login()
  const { msg } = await chatWith('8')
  const add = (writer: string, body: string, _id?: string) =>
    msg.add({ from_uid: imIdOf(writer), type: 'text', body, create_time: 5, _id } as ImMessage)
  add('8', 'a', '1')
  add('8', 'b', '2')
  add('7', 'c', '3')
  add('7', 'd')
  expect(await imService.newestMessages({ userId: 8 }, 2)).toEqual([
    { user_id: '8', type: 'text', body: 'b', create_time: 5 },
    { user_id: '7', type: 'text', body: 'c', create_time: 5 },
  ])
})
