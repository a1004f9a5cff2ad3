import { beforeEach, describe, expect, it, vi } from 'vitest'
import { feedback } from '@/services/feedback/feedback'
import { navigation } from '@/services/navigation'
import { ShellError } from '@/shell/errors'
import { givenUp } from '@/shell/pages/stack'
import { navigateFromNotice, openNoticeTarget } from './noticeTarget'

vi.mock('@/services/navigation', () => ({
  navigation: { push: vi.fn(), switchTab: vi.fn(), whenIdle: vi.fn() },
}))

const messageTab = '/pages/message/index'
const opened = () =>
  [navigation.push, navigation.switchTab].flatMap((open) => vi.mocked(open).mock.calls.map(([url]) => url))

beforeEach(() => {
  vi.mocked(navigation.push).mockReset().mockResolvedValue()
  vi.mocked(navigation.switchTab).mockReset().mockResolvedValue()
})

describe('openNoticeTarget', () => {
  it.each([
    [{ type: 'dynamic', id: 'a&b' }, '/pages/content/detail?id=a%26b'],
    [{ type: 'comment', id: 1, content_id: 42, msg_type: 6 }, '/pagesContacts/index/tribal/videoDetailCopy?id=42'],
    [{ type: 'commentLike', id: 1, content_id: 42 }, '/pages/content/detail?id=42'],
    [{ type: 'content_like', content_id: 42, content_type: 'businesses' }, '/pagesContacts/index/demand/detail?id=42'],
    [{ type: 2, data_type: 'activities', id: 3 }, '/pagesContacts/index/activity/activityDetail?id=3'],
    [{ type: 'branch_apply', id: 3 }, '/pagesBranch/index/branchAudit?id=3'],
    [{ type: 'authInfo', id: 3 }, '/pagesUser/certification/certification'],
    [{ type: 'add_friend' }, '/pagesContacts/index/myFriend/newFriend'],
    [{ type: 'dynamic', id: ' ' }, messageTab],
  ])('opens for %j the page %s', async (params, url) => {
    expect(await openNoticeTarget({ params })).toBe(true)
    expect(opened()).toEqual([url])
  })

  it('tells that tribes are closed', async () => {
    const toast = vi.spyOn(feedback, 'toast').mockReturnValue()
    expect(await openNoticeTarget({ params: { type: 'join_tribe', id: 1 } })).toBe(true)
    expect(toast).toHaveBeenCalledWith('该功能尚未开放')
    expect(opened()).toEqual([])
  })

  it.each([['toString'], ['tavlo_reward'], [undefined]])('has no page for %j', async (type) => {
    expect(await openNoticeTarget({ params: { type, id: 1 } })).toBe(false)
    expect(opened()).toEqual([])
  })
})

it('leads nobody away who has gone elsewhere instead of waiting for the page', async () => {
  vi.spyOn(console, 'error').mockReturnValue()
  vi.mocked(navigation.push).mockRejectedValue(new ShellError('push:fail', '', { cause: givenUp }))
  await navigateFromNotice('/a')
  expect(opened()).toEqual(['/a'])
})

it('shows the message tab where the page does not open, but not to another member', async () => {
  vi.spyOn(console, 'error').mockReturnValue()
  vi.mocked(navigation.push).mockRejectedValue(new Error('m'))
  await navigateFromNotice('/a')
  expect(opened()).toEqual(['/a', messageTab])
  let isCurrent = true
  vi.mocked(navigation.push).mockImplementation(async () => {
    isCurrent = false
    throw new Error('m')
  })
  await navigateFromNotice('/b', () => isCurrent)
  expect(opened()).toEqual(['/a', '/b', messageTab])
})
