import { beforeEach, expect, it, vi } from 'vitest'
import { friendRequestState } from '@/services/notices/friendRequests'
import type { NoticeRecord } from '@/services/notices/pushRecords'
import { setSystemRows } from '@/services/notices/badges'
import { categoryRows } from './categoryRows'

let notices: Partial<NoticeRecord>[] = []

vi.mock('@/services/notices/center', () => ({
  notificationCenter: { noticesOf: (wanted: number) => notices.filter(({ type }) => type === wanted) },
}))

const hoursAgo = (hours: number) => Date.now() - hours * 3_600_000
const notice = (type: number, hours: number, content: string, isRead = false) => ({
  type,
  created_at: hoursAgo(hours),
  content,
  isRead,
})
const row = (id: string) => categoryRows('all').find((category) => category.id === id)!

beforeEach(() => {
  notices = []
  setSystemRows([])
  Object.assign(friendRequestState, { loaded: false, latest: null, unreadCount: 0 })
})

it('shows the newest unread notice, or the newest one when all are read', () => {
  notices = [notice(2, 5, '旧'), notice(3, 3, '新'), notice(6, 1, '已读', true)]
  expect(row('tavlo')).toMatchObject({ preview: '新', time: '3小时前' })
  notices = [notice(2, 50 * 24, '旧', true), notice(3, 45 * 24, '新', true)]
  expect(row('tavlo')).toMatchObject({ preview: '新', time: '1个月前' })
})

it.each([
  ['a newer request', 1, false, '请求', '1小时前'],
  ['an older request', 9, false, '通知', '4小时前'],
  ['an older request once all notices are read', 9, true, '请求', '9小时前'],
])('shows of friends %s', (_, hours, isRead, preview, time) => {
  notices = [notice(4, 4, '通知', isRead)]
  const latest = { preview: '请求', createdAt: String(hoursAgo(hours)), timestamp: hoursAgo(hours) }
  Object.assign(friendRequestState, { loaded: true, latest })
  expect(row('friend')).toMatchObject({ preview, time })
})

it.each([
  ['who says it', 'tavlo', '万里评论了您的动态', '账号异常，请联系客服', '万里评论了您的动态：账号异常，请联系客服'],
  ['who has said nothing', 'tavlo', '万里赞了您的动态', '', '万里赞了您的动态'],
  ['whose name turns the reading direction', 'branch', '\u202e万里申请加入', '服客', '万里申请加入：服客'],
  ['no name of a row', 'system', '系统消息', '今晚维护', '今晚维护'],
  ['no title twice', 'system', '今晚维护', '今晚维护两小时', '今晚维护两小时'],
  ['no title of friends, who are named already', 'friend', '好友申请', '小林：你好', '小林：你好'],
])('tells %s, also by what the server summed up', (_, id, title, content, preview) => {
  const { entryType: type } = row(id)
  notices = [{ ...notice(type, 1, content), title }]
  expect(row(id).preview).toBe(preview)
  notices = []
  setSystemRows([{ id: 1, type, name: title, preview: content, createdAt: '', unread: 1, avatar: '' }])
  expect(row(id).preview).toBe(preview)
})

it('falls back on what the server summed up', () => {
  const summary = { id: 1, type: 7, name: '', preview: '参访', createdAt: String(hoursAgo(2)), unread: 1, avatar: '' }
  setSystemRows([summary])
  expect(row('branch')).toMatchObject({ preview: '参访', time: '2小时前' })
  expect(row('system')).toMatchObject({ preview: '', time: '' })
})

it('keeps under each filter what belongs there', () => {
  Object.assign(friendRequestState, { loaded: true, unreadCount: 120 })
  const ids = (filter: Parameters<typeof categoryRows>[0]) => categoryRows(filter).map(({ id }) => id)
  expect(ids('system')).toEqual(['system', 'tavlo', 'friend', 'branch'])
  expect(ids('friend')).toEqual(['friend'])
  expect(ids('unread')).toEqual(['friend'])
})
