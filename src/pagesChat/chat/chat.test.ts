import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { h } from 'vue'
import { fakeChat, fakeConversation } from '@/services/im/testing'
import { memoryHistory, openPages } from '@/shell/pages/testing'
import { store } from '@/store'
import ChatPage from './chat.vue'
import { startServer } from './chat/testing'

const { view } = vi.hoisted(() => ({ view: { draw: () => {}, press: () => {} } }))

vi.mock('@/shell/http')
vi.mock('@/chat', async (original) => ({
  ...(await original<object>()),
  chat: (await import('@/services/im/testing')).fakeChat,
}))
vi.mock('./chat/ChatView.vue', () => ({
  default: {
    props: ['room'],
    methods: { readMessages: async () => {}, heights: () => ({ listHeight: 600, inputHeight: 60 }) },
    render: () => (view.draw(), h('button', { class: 'trial', onClick: () => view.press() }, '发送')),
  },
}))

const broken = () => {
  throw new Error('broken')
}

beforeEach(async () => {
  Object.assign(view, { draw: () => {}, press: () => {} })
  vi.spyOn(console, 'info').mockReturnValue()
  vi.spyOn(console, 'warn').mockReturnValue()
  await startServer()
  vi.spyOn(fakeChat.conversations, 'get').mockResolvedValue(fakeConversation('single_im-8'))
})

async function open() {
  const { wrapper } = await openPages({ chat: ChatPage }, { history: memoryHistory(['/chat?conversation_id=single_im-8']) })
  await flushPromises()
  return wrapper
}

it('offers to open a chat again that cannot be drawn', async () => {
  view.draw = broken
  const page = await open()
  expect(page.get('.entry').text()).toBe('聊天界面加载失败，请重试重新加载')
  view.draw = () => {}
  await page.get('.entry button').trigger('click')
  await flushPromises()
  expect(page.find('.trial').exists()).toBe(true)
  expect(page.find('.entry [class*=button]').exists()).toBe(false)
})

it('asks guests to sign in', async () => {
  await store.dispatch('session/clear')
  expect((await open()).text()).toContain('登录后查看聊天')
})

it('tells support how much room the parts of the chat have', async () => {
  await open()
  const [line] = vi.mocked(console.info).mock.lastCall as [string]
  expect(JSON.parse(line.replace('[im.chat-entry] ', ''))).toEqual({
    stage: 'layout',
    rootHeight: 0,
    listHeight: 600,
    inputHeight: 60,
    loading: false,
    hasConversation: true,
    hasError: false,
  })
})

it('leaves a chat standing in which a button fails', async () => {
  const page = await open()
  view.press = broken
  await page.get('.trial').trigger('click').catch(() => {})
  await flushPromises()
  expect(page.find('.trial').exists()).toBe(true)
})
