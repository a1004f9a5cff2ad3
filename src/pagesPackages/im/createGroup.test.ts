/*
 * Opens the real page for making a group, or for inviting into one when the query has a group_id,
 * and checks what reaches the chat service and where the member ends up. Chat and friends are
 * spies: by default the friends come in two batches, Amy and Ben first, then Cai, and single tests
 * replace this to fail, stall or come late. Every test starts signed in as member 7, with a home
 * page below the tested one.
 */
import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { chat, type GroupMember, type ImUserId } from '@/chat'
import { imService } from '@/services/im'
import type { GroupFriend } from '@/services/im/groupFriends'
import { navigation } from '@/services/navigation'
import { pushPage, topPage } from '@/shell/pages/stack'
import { memoryHistory, openPages, type TestPages } from '@/shell/pages/testing'
import { toastState } from '@/shell/toast'
import { store } from '@/store'
import CreateGroup from './createGroup.vue'

vi.mock('@/services/tracking/appMonitor')
vi.mock('@/services/tracking/autoTrack')
// The page can create an observer, but this one never reports anything.
vi.stubGlobal('IntersectionObserver', class {
  observe() {}
  disconnect() {}
})

const id = (name: string) => `im-${name}` as ImUserId
const friend = (nickname: string): GroupFriend =>
  ({ _id: id(nickname), nickname, avatar_file: { url: '' }, unavailable: false }) as GroupFriend
const friends = ['Amy', 'Ben', 'Cai'].map(friend)

let pages: TestPages

beforeEach(async () => {
  vi.spyOn(imService, 'ensureReady').mockResolvedValue(true)
  vi.spyOn(chat.groups, 'create').mockResolvedValue('9')
  vi.spyOn(chat.groups, 'invite').mockResolvedValue()
  vi.spyOn(imService, 'groupFriends').mockImplementation(async ({ onBatch } = {}) => {
    onBatch?.(friends.slice(0, 2))
    onBatch?.(friends.slice(2))
    return friends
  })
  await store.dispatch('session/completeLogin', { accessToken: 'token', userId: '7' })
})

async function open(query = ''): Promise<void> {
  const history = memoryHistory(['/home', `/create${query}`])
  const routes = { home: () => null, create: CreateGroup, 'pagesChat/chat/chat': () => null }
  pages = await openPages(routes, { history })
  await flushPromises()
}

/**
 * Compares the beginning of the text, so '立即创建' also finds the button while it shows a count.
 * Gives undefined where there is no such button, despite the type.
 */
const button = (name: string) =>
  pages.wrapper.findAll('button').find((each) => each.text().startsWith(name))!

async function press(...names: string[]): Promise<void> {
  for (const name of names) await button(name).trigger('click')
  await flushPromises()
}

it('makes a group of the friends that were picked, and opens its chat in place of the page', async () => {
  await open()
  // The blank and the capitals must not keep the search from finding Amy.
  await pages.wrapper.get('input').setValue(' AM')
  expect(button('Ben')).toBeUndefined()
  await press('Amy')
  await pages.wrapper.get('input').setValue('')
  // The second press on Cai takes the choice back, which leaves two. Amy stays chosen although the
  // search had been changed in between.
  await press('Cai', 'Ben', 'Cai', '立即创建（2）')
  expect(chat.groups.create).toHaveBeenCalledExactlyOnceWith([id('Amy'), id('Ben')], 'Amy、Ben')
  expect(topPage()).toMatchObject({ route: 'pagesChat/chat/chat', query: { conversation_id: 'group_9' } })
  // Still home and one page above it: the chat has replaced the form.
  expect(pages.history.entries).toHaveLength(2)
})

it('tells why no group was made, and keeps who was picked', async () => {
  vi.mocked(chat.groups.create).mockRejectedValue(new Error('群聊人数已满'))
  await open()
  await press('Amy', '立即创建')
  expect(toastState.toast.value?.text).toBe('群聊人数已满')
  // The count of 1 shows that Amy is still chosen, and the button can be pressed again.
  expect(button('立即创建（1）').attributes('disabled')).toBeUndefined()
})

it('makes no second group when the first one does not open', async () => {
  // The group exists by then; just the way to its chat fails.
  vi.spyOn(navigation, 'replace').mockRejectedValue({ errMsg: 'replace:fail' })
  await open()
  await press('Amy', '立即创建')
  expect(toastState.toast.value?.text).toBe('群聊已创建，可从消息中打开')
  // No count any more: the choice is gone, so another press can't make the same group twice.
  expect(button('立即创建').text()).toBe('立即创建')
})

it('invites only those who are not in the group yet, however many are', async () => {
  // 250 members don't fit into one answer, and Ben is the very last, so he is recognised only if
  // the reading goes on to the end.
  const people = [...Array.from({ length: 249 }, (_, index) => `${index}`), 'Ben']
  const members = vi.spyOn(chat.groups, 'members').mockImplementation(async (_, { skip = 0, limit }) => {
    return people.slice(skip, skip + limit).map((name) => ({ user: { _id: id(name) } }) as GroupMember)
  })
  await open('?group_id=5')
  expect(members).toHaveBeenCalledTimes(3)
  expect(topPage()?.title).toBe('邀请新成员')
  expect(button('Ben').attributes('disabled')).toBeDefined()
  // Nobody new is chosen yet, and Ben, as a member, doesn't count.
  expect(button('立即邀请').attributes('disabled')).toBeDefined()
  await press('Cai', '立即邀请')
  expect(chat.groups.invite).toHaveBeenCalledExactlyOnceWith('5', [id('Cai')])
  expect(topPage()?.route).toBe('home')
})

it('leaves the member where they have gone while the group is made', async () => {
  // Keeps the resolver, so that the group is made only after the member has moved on.
  let answer = (_: string) => {}
  vi.mocked(chat.groups.create).mockReturnValue(new Promise((resolve) => (answer = resolve)))
  await open()
  await press('Amy', '立即创建')
  await pushPage('/home')
  answer('9')
  await flushPromises()
  // The late answer must not put the chat in place of the page that is open now.
  expect(topPage()?.route).toBe('home')
})

it('remembers who was picked when it reads the friends again, however often that fails', async () => {
  vi.mocked(imService.groupFriends).mockImplementationOnce(async ({ onBatch } = {}) => {
    onBatch?.(friends.slice(0, 2))
    // Fails in a later task, after the first two friends have come.
    await new Promise((resolve) => setTimeout(resolve))
    throw new Error('好友聊天账号读取失败，请重试')
  })
  await open()
  await press('Ben')
  await vi.waitFor(() => expect(pages.wrapper.text()).toContain('好友聊天账号读取失败'))
  // This reading fails before any friend comes, so Ben's choice has to outlast a list that is
  // empty. The second reload uses the friends from beforeEach again.
  vi.mocked(imService.groupFriends).mockRejectedValueOnce(new Error('网络异常'))
  await press('重新加载')
  await press('重新加载')
  expect(button('立即创建（1）')).toBeDefined()
  expect(button('Ben').attributes('aria-checked')).toBe('true')
})

it('goes on for as long as more friends come', async () => {
  // Fakes just these two functions, so that a minute passes at once.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  try {
    vi.mocked(imService.groupFriends).mockImplementationOnce(async ({ onBatch } = {}) => {
      onBatch?.(friends.slice(0, 2))
      await new Promise((resolve) => setTimeout(resolve, 60_000))
      onBatch?.(friends.slice(2))
      return friends
    })
    await open()
    await vi.advanceTimersByTimeAsync(60_000)
    expect(button('Cai')).toBeDefined()
    // A list that takes a minute is no failure: the time limit covers getting the chat ready, not
    // the stream of friends.
    expect(pages.wrapper.text()).not.toContain('超时')
  } finally {
    vi.useRealTimers()
  }
})

it.each([
  ['a guest', () => store.dispatch('session/clear')],
  ['another member', () => store.dispatch('session/completeLogin', { accessToken: 'another', userId: '8' })],
])('shows no friends to %s who comes after their owner', async (_, change) => {
  // The reading never ends, so the message must come from the change of account itself.
  vi.mocked(imService.groupFriends).mockReturnValue(new Promise(() => {}))
  await open()
  await change()
  await flushPromises()
  expect(pages.wrapper.text()).toContain('登录状态已变化，请重新进入')
})
