import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import RefusalDialog from '@/components/friends/RefusalDialog.vue'
import { relationshipApi } from '@/services/friends/api'
import { answerFriendRequest } from '@/services/friends/friendSync'
import { pushPage, topPage } from '@/shell/pages/stack'
import { memoryHistory, openPages } from '@/shell/pages/testing'
import { store } from '@/store'
import ApplyDetail from './applyDetail.vue'

vi.mock('@/services/friends/friendSync', () => ({
  answerFriendRequest: vi.fn(),
  friendReplySync: { list: () => [], retry: async () => 0 },
  friendDeleteSyncQueue: {},
}))
vi.mock('@/services/im', () => ({ imClient: {}, imService: {} }))
vi.mock('@/services/tracking/appMonitor')
vi.mock('@/services/tracking/autoTrack')

const applicants = [
  { friend_uid: 8, im_info: { accid: 'chat8' }, user: { name: '小林' }, status: 0 },
  { friend_uid: 9, im_info: { accid: 'chat9' }, user: { name: '陈默' } },
  { friend_uid: 10, im_info: { accid: 'chat10' }, user: { name: '林悦' } },
]

beforeEach(() => {
  store.commit('session/SET_SESSION', { userId: '7', accessToken: 'a', status: 'authenticated' })
  vi.spyOn(relationshipApi, 'friendRequests').mockImplementation(async ({ page }) => {
    const data = { data: [applicants[Number(page) - 1]], current_page: page, last_page: applicants.length }
    return { data } as never
  })
})

it.each([
  ['friend_user_id=9', '陈默', 2],
  ['friend_uid=9&accid=chat8', '陈默', 2],
  ['idServer=chat10', '林悦', 3],
  ['accid=chat11', '未找到好友申请', 3],
  ['', '未找到好友申请', 3],
])('looks for "%s" page by page: %s', async (query, text, pages) => {
  const { wrapper } = await openPages({ request: ApplyDetail }, { history: memoryHistory([`/request?${query}`]) })
  await flushPromises()
  expect(wrapper.text()).toContain(text)
  expect(relationshipApi.friendRequests).toHaveBeenCalledTimes(pages)
})

it.each([
  ['takes back whoever has refused', '/home', 'home'],
  ['keeps whoever has gone on meanwhile where they are', '/other', 'other'],
])('%s', async (_, next, shown) => {
  vi.mocked(answerFriendRequest).mockImplementation(async () => {
    if (next === '/other') await pushPage(next)
    return { imSyncPending: false } as Awaited<ReturnType<typeof answerFriendRequest>>
  })
  const history = memoryHistory(['/home', '/request?friend_uid=8'])
  const { wrapper } = await openPages({ home: () => null, request: ApplyDetail, other: () => null }, { history })
  await flushPromises()
  await wrapper.findAll('button').find((button) => button.text() === '拒绝')!.trigger('click')
  wrapper.getComponent(RefusalDialog).vm.$emit('submit', '不认识')
  await flushPromises()
  expect(topPage()?.route).toBe(shown)
})
