/*
 * Sends card actions through a fake host and checks which page is pushed, which label reaches the
 * sign-in check and which toast appears when data is missing. The navigation mock is reset and the
 * toast silenced before each case. The location is read from the shell's own shared state, because
 * no page is pushed for it.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { feedback } from '@/services/feedback/feedback'
import { memberServices } from '@/services/memberServices'
import { navigation } from '@/services/navigation'
import { toOrganizationCard, type OrganizationRecord } from '@/services/organizations/records'
import { shownLocation } from '@/shell/map/location'
import { useOrganizationActions, type OrganizationAction } from './useOrganizationActions'

vi.mock('@/services/navigation', () => ({ navigation: { push: vi.fn() } }))

/**
 * The coordinates are text here, while the member map's query expects the numbers 23.1 and 113.2,
 * so the conversion in toOrganizationCard is covered too.
 */
const record = { id: 5, title: '越秀分会', user_id: 7, latitude: '23.1', longitude: '113.2' }

beforeEach(() => {
  vi.mocked(navigation.push).mockReset()
  vi.spyOn(feedback, 'toast').mockImplementation(() => {})
})

function host({ kind = 'alliance', isMember = true, allowGuestDetail = false } = {}) {
  const asked: string[] = []
  const { handleOrganizationAction } = useOrganizationActions({
    getKind: () => kind,
    allowGuestDetail,
    // Notes the label in any case but runs the action for members only, so a guest's call returns
    // false and pushes nothing.
    requireLogin(label, action) {
      asked.push(label)
      return isMember && action()
    },
  })
  const act = (action: OrganizationAction, changes: OrganizationRecord = {}) =>
    handleOrganizationAction({ action, item: toOrganizationCard({ ...record, ...changes }) })
  return { act, asked }
}

it.each<[string, OrganizationAction, string, string, object]>([
  ['alliance', 'detail', '分会详情', '/pagesBranch/index/branchDetail', { id: 5 }],
  ['alliance', 'president', '会长介绍', '/pagesBranch/index/presidentDetail', { id: 5 }],
  ['alliance', 'join', '加入本会', '/pagesBranch/index/joinBranch', { branch_id: 5 }],
  [
    'alliance',
    'member-map',
    '会员地图',
    '/pagesBranch/index/appBranchUserList',
    { id: 5, latitude: 23.1, longitude: 113.2, title: '越秀分会' },
  ],
  ['business', 'detail', '商协会详情', '/pagesCommerce/index/commerceDetail', { id: 5 }],
  ['business', 'join', '入会条件', '/pagesCommerce/index/joinCommerceCondition', { id: 5 }],
])('a member of the kind "%s" who wants "%s" comes to "%s"', async (kind, action, label, path, query) => {
  const { act, asked } = host({ kind })
  await act(action)
  expect(asked).toEqual([label])
  expect(navigation.push).toHaveBeenCalledWith(path, query)
})

it('lets guests see where it is, and read about it where the page allows that', async () => {
  const closed = host({ isMember: false })
  await closed.act('detail')
  await closed.act('join')
  // Nothing was pushed so far, so the one call counted next belongs to the host that lets guests
  // read details.
  expect(navigation.push).not.toHaveBeenCalled()
  await host({ isMember: false, allowGuestDetail: true }).act('detail')
  expect(navigation.push).toHaveBeenCalledOnce()
  // Not awaited, so the location has to be set by the time the call returns. It passes by
  // requireLogin, which is why this guest gets it.
  void closed.act('location')
  expect(shownLocation.value).toMatchObject({ latitude: 23.1, name: '越秀分会' })
})

it('chats with the president, and says what is missing', async () => {
  const chat = vi.spyOn(memberServices.imService, 'openDirectChat').mockResolvedValue(7)
  const { act } = host({ kind: 'business' })
  await act('chat')
  expect(chat).toHaveBeenCalledWith({ userId: 7 }, undefined)
  await act('chat', { user_id: '' })
  // An empty latitude and the point 0, 0 are both refused, with the same toast.
  await act('location', { latitude: '' })
  await act('location', { latitude: 0, longitude: 0 })
  expect(vi.mocked(feedback.toast).mock.calls.flat()).toEqual([
    '该会长暂未提供聊天账号',
    '该组织暂未提供有效会址坐标',
    '该组织暂未提供有效会址坐标',
  ])
})
