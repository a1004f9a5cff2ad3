import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { reactive } from 'vue'
import { chat, type ImConversation } from '@/chat'
import { imService } from '@/services/im'
import { memoryHistory, openPages } from '@/shell/pages/testing'
import GroupSettings from './groupSettings.vue'

vi.mock('@/services/tracking/autoTrack')

it('offers nothing more to a member who has been removed meanwhile', async () => {
  const conversation = reactive({ id: 'group_5', group_id: '5', leave: false })
  vi.spyOn(imService, 'ensureReady').mockResolvedValue(true)
  vi.spyOn(chat.conversations, 'get').mockResolvedValue(conversation as unknown as ImConversation)
  vi.spyOn(chat.groups, 'members').mockResolvedValue([])
  const history = memoryHistory(['/home', '/settings?group_id=5'])
  const { wrapper } = await openPages({ home: () => null, settings: GroupSettings }, { history })
  await flushPromises()
  expect(wrapper.text()).toContain('退出群聊')
  conversation.leave = true
  await flushPromises()
  expect(wrapper.text()).toContain('你不是此群成员')
  expect(wrapper.text()).not.toContain('退出群聊')
})
