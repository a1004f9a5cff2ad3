import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { ref } from 'vue'
import { chat, type GroupMember, type ImConversation } from '@/chat'
import { imService } from '@/services/im'
import { memoryHistory, openPages } from '@/shell/pages/testing'
import { store } from '@/store'
import GroupMembers from './groupMembers.vue'

vi.mock('@/services/tracking/autoTrack')

it('asks once for those who manage the group, and not before the chat can answer', async () => {
  let answer!: (isReady: true) => void
  const ready = new Promise<true>((resolve) => (answer = resolve))
  vi.spyOn(imService, 'ensureReady').mockReturnValue(ready)
  const read = vi.spyOn(chat.groups, 'members').mockResolvedValue([])
  await openPages({ members: GroupMembers }, { history: memoryHistory(['/members?group_id=5']) })
  await flushPromises()
  expect(read).not.toHaveBeenCalled()
  answer(true)
  await flushPromises()
  expect(read.mock.calls.filter(([, query]) => query?.keyword === undefined)).toHaveLength(1)
})

it('follows whoever joins or is removed meanwhile', async () => {
  store.commit('session/SET_SESSION', { accessToken: 'token', userId: '7' })
  const names = ref(['周嘉宁', '万里'])
  const group = () => [{ group_id: '5', group: { member_count: names.value.length } }]
  vi.spyOn(chat.conversations, 'loaded', 'get').mockImplementation(() => group() as ImConversation[])
  vi.spyOn(imService, 'ensureReady').mockResolvedValue(true)
  vi.spyOn(chat.groups, 'members').mockImplementation(async () =>
    names.value.map((nickname) => ({ _id: nickname, role: 0, user: { _id: nickname, nickname } }) as GroupMember),
  )
  const { wrapper } = await openPages({ members: GroupMembers }, { history: memoryHistory(['/members?group_id=5']) })
  await flushPromises()
  expect(wrapper.text()).toContain('万里')
  names.value = ['周嘉宁']
  await flushPromises()
  expect(wrapper.text()).toContain('周嘉宁')
  expect(wrapper.text()).not.toContain('万里')
})
