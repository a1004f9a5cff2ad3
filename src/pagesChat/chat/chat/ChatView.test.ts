import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { h } from 'vue'
import ImMessageMenu from '@/components/chat/ImMessageMenu.vue'
import { fakeConversation } from '@/services/im/testing'
import { pressBack } from '@/shell/pages/stack'
import { memoryHistory, openPages } from '@/shell/pages/testing'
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
