import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { h, shallowRef } from 'vue'
import ImMessageMenu from '@/components/chat/ImMessageMenu.vue'
import { fakeChat, fakeConversation, imIdOf } from '@/services/im/testing'
import { pressBack, topPage } from '@/shell/pages/stack'
import { memoryHistory, openPages } from '@/shell/pages/testing'
import CardPopup from './CardPopup.vue'
import ChatView from './ChatView.vue'
import { openRoom } from './room'
import { startServer } from './testing'

vi.mock('@/shell/http')
vi.mock('@/chat', async (original) => ({
  ...(await original<object>()),
  chat: (await import('@/services/im/testing')).fakeChat,
}))

beforeEach(() => startServer())

it('lets members choose messages, and stop that, in a group in which nobody may write', async () => {
  const group = { _id: 'a', isMuteAllMembers: true, member_count: 3 }
  const room = openRoom(fakeConversation('group_a', { group_id: 'a', group: group as never }))
  const { wrapper } = await openPages({ chat: { render: () => h(ChatView, { room }) } }, { history: memoryHistory(['/chat']) })
  expect(wrapper.get('.silenced').text()).toBe('- 全群禁言禁止输入 -')
  wrapper.getComponent(ImMessageMenu).vm.$emit('chooseMore', [])
  await flushPromises()
  expect(wrapper.get('[role=toolbar]').text()).toContain('逐条转发')
  expect(wrapper.find('.im-chat-input').exists()).toBe(false)
  await pressBack()
  await flushPromises()
  expect(wrapper.find('[role=toolbar]').exists()).toBe(false)
  expect(wrapper.find('.silenced').exists()).toBe(true)
})

it('calls friends what the member calls them, also those who are not on this phone yet', async () => {
  const friend = shallowRef<object>()
  vi.spyOn(fakeChat.friends, 'find').mockImplementation(() => friend.value)
  vi.spyOn(fakeChat.friends, 'load').mockImplementation(async () => void (friend.value = { remark: '老林' }))
  const peer = { friend_uid: imIdOf('8'), chatInputContent: '' }
  const room = openRoom(fakeConversation('single_im-8', peer))
  room.businessTitle = '林雨桐'
  const { wrapper } = await openPages({ chat: { render: () => h(ChatView, { room }) } }, { history: memoryHistory(['/chat']) })
  await flushPromises()
  expect([topPage()!.title, wrapper.getComponent(CardPopup).props('recipientName')]).toEqual(['老林', '老林'])
})

it('lets no name turn the head around it', async () => {
  const room = openRoom(fakeConversation('single_im-9', { friend_uid: imIdOf('9'), title: '\u202e悦林', chatInputContent: '' }))
  await openPages({ chat: { render: () => h(ChatView, { room }) } }, { history: memoryHistory(['/chat']) })
  expect(topPage()!.title).toBe('悦林')
})
