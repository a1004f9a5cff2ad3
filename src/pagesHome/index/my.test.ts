/*
 * Drives the whole profile page through its buttons, page events and store, with the APIs mocked,
 * and checks requests, texts and toasts. Each test starts signed in as member 7 with answers that
 * succeed; a test overrides these before the step that reads them. The page's query decides whose
 * page it is: an empty id or 7 is the viewer's own, 3 is another member. The opened pages are kept
 * in a shared variable, through which the helpers read and press, so a test has to open them
 * first.
 */
import { flushPromises } from '@vue/test-utils'
import { h } from 'vue'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import AppLoginPopup from '@/components/auth/AppLoginPopup.vue'
import { cardApi } from '@/services/card/api'
import { fetchLinkPreviewUsers } from '@/services/chain/api'
import { feedback } from '@/services/feedback/feedback'
import { goodsApi } from '@/services/goods/api'
import { memberServices } from '@/services/memberServices'
import { navigation } from '@/services/navigation'
import { circleUserApi, type CircleProfile } from '@/services/people/api'
import type { ApiResult } from '@/services/request/client'
import { ApiError, NetworkError } from '@/services/request/errors'
import { emit } from '@/shell/events'
import PageView from '@/shell/pages/PageView.vue'
import { topPage } from '@/shell/pages/stack'
import { memoryHistory, openPages, type TestPages } from '@/shell/pages/testing'
import { store } from '@/store'
import My from './my.vue'

vi.mock('@/services/card/api')
vi.mock('@/services/chain/api')
vi.mock('@/services/goods/api')
vi.mock('@/services/people/api')
vi.mock('@/services/tracking/appMonitor')
vi.mock('@/services/tracking/autoTrack')

const answer = <T>(data: T) => ({ code: 200, data }) as ApiResult<T>
const member: CircleProfile = { id: 3, name: '林晓彤', is_friends: 0, is_link: 0, balance: { total_tavlo: 0, amount: 0 } }
const inviter = { id: 9, name: '陈国栋', is_friend: 0 }
const post = { id: 1, content: '<p>新茶到了</p>', created_at: '2024-05-06 10:00:00' }

/**
 * The module mock has already replaced these functions, so the ones taken out here are those the
 * page calls.
 */
const { userDetail, operateDetail, userDynamics, operateDynamics, referralList, achievements, blockStatus, blockUser } =
  vi.mocked(circleUserApi)
const goodsList = vi.mocked(goodsApi.list)
let pages: TestPages
let toast: ReturnType<typeof vi.spyOn>

beforeEach(async () => {
  // The tests count calls exactly, so those of the test before must be gone before the page opens.
  vi.clearAllMocks()
  toast = vi.spyOn(feedback, 'toast').mockReturnValue()
  vi.spyOn(navigation, 'push').mockResolvedValue()
  userDetail.mockResolvedValue(answer(member))
  operateDetail.mockResolvedValue(answer({ id: 7, name: 'Tavlo活动', type: 1 }))
  // Builds a new row for every call, so a list that alters its rows can't change what a later read
  // answers.
  for (const posts of [userDynamics, operateDynamics]) posts.mockImplementation(async () => answer({ data: [{ ...post }] }))
  referralList.mockResolvedValue(answer({ invite_user: inviter, cert_user: null }))
  achievements.mockResolvedValue(answer({ data: [] }))
  blockStatus.mockResolvedValue(answer({ value: 1 }))
  blockUser.mockResolvedValue(answer(null))
  goodsList.mockResolvedValue(answer({ data: [{ id: 5, title: '白茶' }] }))
  vi.mocked(fetchLinkPreviewUsers).mockResolvedValue([])
  // Number 7 makes "id=7" the viewer's own page and "id=3" somebody else's.
  await store.dispatch('session/completeLogin', { accessToken: 't', userId: '7' })
})

// A page left mounted would go on listening to events and the store, and add requests to the
// counts of the next test.
afterEach(() => pages.wrapper.unmount())

/**
 * Puts the page inside a PageView and its query into the history, then waits for the first reads.
 * Answers and session must be in place before this is called.
 */
async function open(query: string): Promise<void> {
  const my = { setup: () => () => h(PageView, () => h(My)) }
  pages = await openPages({ my }, { history: memoryHistory([`/my?${query}`]) })
  await flushPromises()
}

const text = () => pages.wrapper.text()

/**
 * Matches the whole text or the aria-label. Where several buttons match, the last in the document
 * is taken. A missing button throws with its name, which tells more than a later expectation
 * would.
 */
async function press(name: string): Promise<void> {
  const button = pages.wrapper
    .findAll('button')
    .findLast((one) => [one.text(), one.attributes('aria-label')].includes(name))
  if (!button) throw new Error(`There is no button "${name}"`)
  await button.trigger('click')
  await flushPromises()
}

// Own pages send an empty user_id: with "id=7" the id equals the signed-in number and becomes '',
// while "id=3" goes out as '3'.
it.each([
  ['id=&user_type=1', ''],
  ['id=7', ''],
  ['id=3&user_type=1', '3'],
])('asks for what belongs to the member of "%s"', async (query, user_id) => {
  await open(query)
  expect(userDetail).toHaveBeenCalledExactlyOnceWith({ user_id })
  expect(userDynamics).toHaveBeenCalledExactlyOnceWith({ user_id, data_type: 'index', page: 1, limit: 20 })
  expect(referralList).toHaveBeenCalledExactlyOnceWith({ user_id, page: 1, limit: 10 })
  expect(achievements).toHaveBeenCalledExactlyOnceWith({ page: 1, limit: 5, ...(user_id && { user_id }) })
  // The block is asked for with another member's id, so the own page has nothing to ask.
  expect(blockStatus).toHaveBeenCalledTimes(user_id ? 1 : 0)
  expect([text().includes('打招呼'), text().includes('今天')]).toEqual([Boolean(user_id), !user_id])
})

it.each([
  ['id=', ['看看我还认识谁', '还没有发布动态', '还没有发布商品']],
  ['id=3', ['看看他还认识谁', '该用户未发布动态~', '该用户未发布商品']],
])('speaks on the page of "%s" to whom it belongs, or of them', async (query, texts) => {
  // The default profile has is_link 0, which would hide the line about whom the member knows.
  userDetail.mockResolvedValue(answer({ ...member, is_link: 1 }))
  userDynamics.mockResolvedValue(answer({ data: [] }))
  goodsList.mockResolvedValue(answer({ data: [] }))
  await open(query)
  await press('商品橱窗')
  for (const part of texts) expect(text()).toContain(part)
})

it('shows nothing of a member to the next one who signs in on their page', async () => {
  await open('id=&user_type=1')
  await store.dispatch('session/clear')
  await flushPromises()
  // From here on every read of profile and posts fails, so a name or post still on the page could
  // come from nowhere but the member before.
  for (const read of [userDetail, userDynamics]) read.mockRejectedValue(new NetworkError('network down'))
  await store.dispatch('session/completeLogin', { accessToken: 't', userId: '8' })
  await flushPromises()
  expect(text()).toContain('重新加载')
  for (const part of [member.name, '新茶到了']) expect(text()).not.toContain(part)
})

// The account's number equals the viewer's, 7. Its user_type of 2 must win, or the page would
// count as the viewer's own and ask for member data.
it('takes an official account for no member, whatever its number is', async () => {
  await open('id=7&user_type=2')
  expect(operateDetail).toHaveBeenCalledExactlyOnceWith({ operation_user_id: '7' })
  expect(operateDynamics).toHaveBeenCalledOnce()
  for (const call of [userDetail, userDynamics, referralList, achievements, blockStatus, goodsList]) {
    expect(call).not.toHaveBeenCalled()
  }
  expect(text()).toContain('Tavlo活动官方账号')
  for (const part of ['设置', '已获勋章', '商品橱窗']) expect(text()).not.toContain(part)
})

it('says that a member keeps the viewer out', async () => {
  userDetail.mockRejectedValue(new ApiError('您已被该用户屏蔽', { code: 400 }))
  await open('id=3')
  expect(text()).toContain('你已被该用户屏蔽，无法查看该用户信息')
  // Being blocked is told by the page itself, so it must not be reported as a failed read too.
  expect(toast).not.toHaveBeenCalled()
})

it('reads all about a member again that did not come, and keeps it when newer answers fail', async () => {
  const reads = [userDetail, referralList, achievements]
  // Queues one failure for each of the three reads; the call after it gets the standing answer
  // again.
  const fail = () => reads.forEach((read) => read.mockRejectedValueOnce(new NetworkError('network down')))
  const shown = () => [member.name, inviter.name, '白银'].filter((part) => text().includes(part!))
  achievements.mockResolvedValue(answer({ data: [{ id: 1, name: '白银' }] }))
  fail()
  await open('id=3')
  expect(shown()).toEqual([])
  await press('重新加载')
  expect(shown()).toHaveLength(3)
  fail()
  topPage()!.emit('pullDownRefresh')
  await flushPromises()
  // Three profile reads: on opening, on retry and on pulling down. The last one fails, yet name,
  // inviter and medal stay, since a failed read leaves the state as it was.
  expect([userDetail.mock.calls.length, shown().length]).toEqual([3, 3])
})

it('tells what has changed on the pages above, and nothing when that cannot be read', async () => {
  await open('id=3')
  // Coming back to the page is played by its show event, which reads the profile again without
  // reporting failures.
  const comeBack = () => (topPage()!.emit('show'), flushPromises())
  userDetail.mockResolvedValue(answer({ ...member, is_friends: 1, user_fans_count: 4321 }))
  await comeBack()
  expect([text().includes('打招呼'), text().includes('4321')]).toEqual([false, true])
  userDetail.mockRejectedValue(new NetworkError('network down'))
  // The failed read must leave the 4321 followers of the visit before in place.
  await comeBack()
  expect(text()).toContain('4321')
  expect(toast).not.toHaveBeenCalled()
})

it('blocks a member once that is confirmed, and lifts the block at once', async () => {
  await open('id=3')
  const sent = { config_user_id: '3', type: 'user_info' }
  // The first confirmation is refused by the server. The dialog has to stay open for the second
  // press of the same button below to find it.
  blockUser.mockRejectedValueOnce(new ApiError('太频繁了', { code: 400 }))
  await press('设置')
  await press('屏蔽用户')
  expect(blockUser).not.toHaveBeenCalled()
  await press('确定')
  expect(toast).toHaveBeenLastCalledWith('太频繁了')
  await press('确定')
  expect(blockUser).toHaveBeenLastCalledWith({ ...sent, value: 2 })
  await press('设置')
  // Lifting needs no confirmation: the request with value 1 follows this press directly, where
  // blocking with value 2 waited for one.
  await press('取消屏蔽')
  expect(blockUser).toHaveBeenLastCalledWith({ ...sent, value: 1 })
  // The first toast is the refusal, so it is cut off before the two successes are compared.
  expect(toast.mock.calls.flat().slice(1)).toEqual(['已屏蔽', '已取消屏蔽'])
})

it('reads the posts again with each visit of their tab, and the goods once', async () => {
  await open('id=3&fromVideo=1')
  expect(userDynamics).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ data_type: 'video' }))
  // Goods are read on the first visit and kept on the second, while both visits to the posts read
  // them anew. With the video list from opening that makes video, index, index.
  for (const tab of ['商品橱窗', '人脉圈', '商品橱窗', '人脉圈']) await press(tab)
  expect(goodsList).toHaveBeenCalledExactlyOnceWith({ user_id: '3', page: 1, limit: 20 })
  expect(userDynamics.mock.calls.map(([query]) => 'data_type' in query && query.data_type)).toEqual([
    'video',
    'index',
    'index',
  ])
})

it('shows what was posted elsewhere meanwhile, and reads goods again that are known', async () => {
  await open('id=&user_type=1')
  userDynamics.mockResolvedValue(answer({ data: [{ ...post, id: 2, content: '春茶到了' }, post] }))
  const change = { type: 'goods', operation: 'publish', id: '', scopes: ['circle'] } as const
  // The emit doesn't wait for the refresh, so the new post's text is waited for instead.
  const refreshed = async () => {
    emit('content.lists.changed', change)
    await vi.waitFor(() => expect(text()).toContain('春茶到了'))
    await flushPromises()
  }
  await refreshed()
  // The goods tab hasn't been opened yet, so there is no list of goods to bring up to date.
  expect(goodsList).not.toHaveBeenCalled()
  await press('商品橱窗')
  await refreshed()
  // In the second round the new post's text is there already and ends that wait at once, so the
  // goods need a wait of their own. Call one came from opening the tab, call two from the event.
  await vi.waitFor(() => expect(goodsList).toHaveBeenCalledTimes(2))
})

it('lets a guest sign in and goes on with the greeting', async () => {
  // Undoes the sign-in of the setup, and has to happen before the page opens.
  store.commit('session/CLEAR_SESSION')
  const chat = vi.spyOn(memberServices.imService, 'openDirectChat').mockResolvedValue(3)
  await open('id=3')
  expect(text()).not.toContain('设置')
  await press('打招呼')
  expect(text()).toContain('使用短信验证码登录')
  expect(chat).not.toHaveBeenCalled()
  await store.dispatch('session/completeLogin', { accessToken: 't', userId: '7' })
  // The popup's own form isn't filled in: the session is completed through the store, and the
  // popup's callback is then called as after a sign-in.
  const { onSuccess } = pages.wrapper.getComponent(AppLoginPopup).props() as { onSuccess: () => void }
  onSuccess()
  await vi.waitFor(() => expect(chat).toHaveBeenCalledExactlyOnceWith({ userId: '3' }, undefined))
  // What the member sees of others is not what the guest saw.
  expect(userDetail).toHaveBeenCalledTimes(2)
  // Guests have no block to ask about, so the one call belongs to the read after signing in.
  expect(blockStatus).toHaveBeenCalledOnce()
})

it('leads nowhere whom the owner turns out to have blocked', async () => {
  store.commit('session/CLEAR_SESSION')
  await open('id=3')
  await press('0粉丝')
  // The guest's read has succeeded by now; it is the read after signing in that reveals the block.
  // The callback must see that before it goes on to the followers.
  userDetail.mockRejectedValue(new ApiError('您已被该用户屏蔽', { code: 400 }))
  await store.dispatch('session/completeLogin', { accessToken: 't', userId: '7' })
  const { onSuccess } = pages.wrapper.getComponent(AppLoginPopup).props() as { onSuccess: () => Promise<void> }
  await onSuccess()
  expect(text()).toContain('你已被该用户屏蔽，无法查看该用户信息')
  expect(navigation.push).not.toHaveBeenCalled()
})

/** Who may see whom a member knows: guests, as far as the profile itself tells it. */
it.each([
  { about: 'the switch is on', is_link: 1, shown: true },
  { about: 'the switch is off', is_link: 0, shown: false },
  { about: 'only the card tells it', is_link: undefined, shown: true },
  { about: 'only the card would tell it to a guest', is_link: undefined, isGuest: true, shown: false },
  { about: 'a guest looks and the switch is on', is_link: 1, isGuest: true, shown: true },
])('offers the chain of a member: $about', async ({ is_link, isGuest, shown }) => {
  if (isGuest) store.commit('session/CLEAR_SESSION')
  userDetail.mockResolvedValue(answer({ ...member, is_link }))
  // The card says yes in every case. A switch of 0 must therefore be taken as an answer, not as
  // missing, and the guest's case stays hidden because the card isn't asked for guests.
  vi.mocked(cardApi.detail).mockResolvedValue(answer({ is_link: 1 }))
  await open('id=3')
  expect(text().includes('看看他还认识谁')).toBe(shown)
  // A guest may be shown the way, but no faces are fetched for one.
  expect(fetchLinkPreviewUsers).toHaveBeenCalledTimes(shown && !isGuest ? 1 : 0)
})
