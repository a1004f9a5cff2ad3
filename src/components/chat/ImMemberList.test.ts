/*
 * Plays the chat input to the member list: text goes in through onChatInput, and takeConfirm asks
 * whether the list claims the confirm key. The server's answers are held back by hand, so the key
 * can be pressed between a search and its result. The steps build on each other, and the calls of
 * confirm add up over both times the list is shown.
 */
import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { h, ref } from 'vue'
import { chat, type GroupMember, type ImConversation, type ImUserId } from '@/chat'
import { memoryHistory, openPages } from '@/shell/pages/testing'
import ImMemberList from './ImMemberList.vue'

vi.mock('@/services/tracking/autoTrack')

const members = ['阿布', '张三'].map((nickname) => ({ user: { _id: `im-${nickname}` as ImUserId, nickname } }) as GroupMember)

it('leaves the key of the input to whoever was searched for, never to everyone or to those before them', async () => {
  let answer = () => {}
  vi.spyOn(chat.groups, 'members').mockImplementation(async (_, { keyword = '' }) => {
    // Each request replaces answer, so load lets only the newest one through.
    await new Promise<void>((resolve) => (answer = resolve))
    return members.filter(({ user }) => user.nickname.includes(keyword))
  })
  const list = ref<InstanceType<typeof ImMemberList>>()
  const conversation = { id: 'group_a', group_id: 'a' } as ImConversation
  const onConfirm = vi.fn()
  const page = { render: () => h(ImMemberList, { ref: list, conversation, onConfirm }) }
  const { wrapper } = await openPages({ chat: page }, { history: memoryHistory(['/chat']) })
  const confirm = vi.fn()
  async function type(value: string) {
    list.value!.onChatInput({ value })
    await flushPromises()
  }
  async function load() {
    answer()
    await flushPromises()
  }

  // A list that was not shown leaves the key to the input.
  expect(list.value!.takeConfirm()).toBe(false)
  list.value!.show({ confirm })
  await type('你好@')
  await load()
  await type('你好@张')
  // The search for 张 is still open. The key is claimed, but nobody is chosen, although the earlier
  // result with 阿布 at its head is there.
  expect([list.value!.takeConfirm(), confirm.mock.calls, onConfirm.mock.calls]).toEqual([true, [], []])
  await load()
  // The key pressed too early is reported once the result is in; asking again then chooses 张三.
  expect(onConfirm).toHaveBeenCalledOnce()
  expect(list.value!.takeConfirm()).toBe(true)
  expect(confirm).toHaveBeenCalledExactlyOnceWith('im-张三')

  list.value!.show({ confirm })
  await type('@')
  await type('@所有')
  await load()
  // No member's name contains 所有, yet the key is claimed. The count of 1 is the earlier choice of
  // 张三, so nobody new was confirmed.
  expect([list.value!.takeConfirm(), confirm.mock.calls.length]).toEqual([true, 1])
  await type('@没有这个人')
  await load()
  // With nobody found, the key goes back to the input and the list closes.
  expect(list.value!.takeConfirm()).toBe(false)
  await vi.waitFor(() => expect(wrapper.find('.im-member-list').exists()).toBe(false))
})
