import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { reactive } from 'vue'
import { chat, type GroupMember, type ImConversation } from '@/chat'
import { feedback } from '@/services/feedback/feedback'
import { imService } from '@/services/im'
import { navigation } from '@/services/navigation'
import { pushPage } from '@/shell/pages/stack'
import { memoryHistory, openPages } from '@/shell/pages/testing'
import GroupSettings from './groupSettings.vue'

vi.mock('@/services/tracking/autoTrack')

async function open(members: Partial<GroupMember>[] | Promise<Partial<GroupMember>[]> = [], group?: object) {
  const conversation = reactive({ id: 'group_5', group_id: '5', leave: false, group })
  vi.spyOn(imService, 'ensureReady').mockResolvedValue(true)
  vi.spyOn(chat.conversations, 'get').mockResolvedValue(conversation as unknown as ImConversation)
  vi.spyOn(chat.groups, 'members').mockReturnValue(Promise.resolve(members) as Promise<GroupMember[]>)
  const history = memoryHistory(['/home', '/settings?group_id=5'])
  const { wrapper } = await openPages({ home: () => null, settings: GroupSettings }, { history })
  await flushPromises()
  return { wrapper, conversation }
}

it('offers nothing more to a member who has been removed meanwhile', async () => {
  const { wrapper, conversation } = await open()
  expect(wrapper.text()).toContain('退出群聊')
  conversation.leave = true
  await flushPromises()
  expect(wrapper.text()).toContain('你不是此群成员')
  expect(wrapper.text()).not.toContain('退出群聊')
})

it.each([
  [3, 4],
  [30, 15],
])('keeps the places of %i members who are still to come', async (member_count, places) => {
  let arrive = (_: Partial<GroupMember>[]) => {}
  const { wrapper } = await open(new Promise((resolve) => (arrive = resolve)), { member_count, notice: '' })
  const count = () => wrapper.findAll('.members li').length
  expect(count()).toBe(places)
  arrive(Array.from({ length: member_count }, (_, index) => ({ user: { _id: `${index}` } as GroupMember['user'] })))
  await flushPromises()
  expect([count(), wrapper.findAll('.member').length]).toEqual([places, places])
})

it('leaves a group, but no page that was opened meanwhile', async () => {
  const { wrapper } = await open()
  const openChats = vi.spyOn(navigation, 'switchTab').mockResolvedValue()
  vi.spyOn(feedback, 'confirm').mockResolvedValue(true)
  const leave = vi.spyOn(chat.groups, 'leave').mockImplementation(() => pushPage('/home'))
  await wrapper.findAll('button').find((button) => button.text() === '退出群聊')!.trigger('click')
  await flushPromises()
  expect(leave).toHaveBeenCalledOnce()
  expect(openChats).not.toHaveBeenCalled()
})

it('says so when it shortens a name', async () => {
  const { wrapper } = await open([{ user: { ...chat.state.currentUser } as GroupMember['user'], role: 2 }])
  vi.spyOn(feedback, 'modal').mockResolvedValue({ confirm: true, cancel: false, content: '字'.repeat(31), errMsg: 'showModal:ok' })
  const [change, toast] = [vi.spyOn(chat.groups, 'change').mockResolvedValue(), vi.spyOn(feedback, 'toast')]
  await wrapper.findAll('button').find((button) => button.text().startsWith('群聊名称'))!.trigger('click')
  await flushPromises()
  expect(change).toHaveBeenCalledWith('5', { name: '字'.repeat(30) })
  expect(toast).toHaveBeenCalledWith('群聊名称最多30个字，后面的已去掉')
})
