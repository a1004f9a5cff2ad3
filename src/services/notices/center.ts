import { homeApi } from '@/services/feed/homeApi'
import { requestClient, type ApiResult } from '@/services/request/client'
import { noteSession, sharedInSession } from '@/services/sessionGeneration'
import { reportScopedError } from '@/services/tracking/appMonitor'
import { settings } from '@/settings'
import { emit } from '@/shell/events'
import { store } from '@/store'
import { enterNotices, markTypeRead, noticeOwner, noticesOf, saveNotices, unreadOf } from './book'
import { NoticeConnection } from './connection'
import { refreshFriendRequests } from './friendRequests'
import { asRecordObject, flattenNoticeParams, friendNoticeType, isNoticeRecord, type NoticeRecord } from './pushRecords'
import type { UnreadMessages } from './records'
import { isSocialNotice, remindersEnabled } from './reminders'

declare module '@/shell/events' {
  interface AppEvents {
    /** A new, unread notice came while the app runs, and the member wants to be alerted of its kind. */
    'notification-received': NoticeRecord
  }
}

/** Only what arrives live alerts the member. */
type NoticeSource = 'realtime' | 'sync' | 'click'

/** Counts those that the member's notices took in, and tells whether the phone has stored them. */
function ingest(records: readonly unknown[], source: NoticeSource = 'realtime') {
  const entries = enterNotices(records)
  const isStored = entries.length > 0 && saveNotices()
  const news = entries.filter(({ isNew }) => isNew).map(({ notice }) => notice)
  if (source === 'realtime') news.filter(mayAlert).forEach((notice) => emit('notification-received', notice))
  if (news.some(({ type }) => type === friendNoticeType)) {
    refreshFriendRequests({ force: true }).catch(() => {})
  }
  if (news.some((notice) => flattenNoticeParams(notice).type === 'authInfo')) {
    store.dispatch('certification/load').catch(() => {})
  }
  return { accepted: entries.length, isStored }
}

const mayAlert = (notice: NoticeRecord) =>
  !notice.isRead && (!isSocialNotice(notice) || remindersEnabled(noticeOwner.value))

/** Fetches what the member has not been told of, and lets the server forget it once the phone has it. */
async function pull(): Promise<ApiResult<UnreadMessages | null> | null> {
  if (!noticeOwner.value) return null
  const isCurrent = noteSession()
  const answer = await homeApi.unreadMessages()
  if (!isCurrent()) return null
  // The newest come first there. Taken in last, they stay before others of the same second.
  const notices = unreadRecords(answer.data).filter(isNoticeRecord).reverse()
  const { accepted, isStored } = ingest(notices, 'sync')
  const requestTime = asRecordObject(answer.data)?.request_at
  if (isStored && accepted === notices.length && requestTime != null) await acknowledge(requestTime)
  return isCurrent() ? answer : null
}

function unreadRecords(payload: unknown): unknown[] {
  const { data, list, messages } = asRecordObject(payload) ?? {}
  const records = Array.isArray(payload) ? payload : (data ?? list ?? messages)
  return Array.isArray(records) ? records : []
}

async function acknowledge(request_at: unknown): Promise<void> {
  await requestClient
    .post('/msg/read', { request_at })
    .catch((error) => reportScopedError(error, 'notification.receipt'))
}

const connection = new NoticeConnection({
  // Not shared with a call that is under way: its answer may be from before the connection stood.
  onOpen: () => void pull().catch(() => {}),
  onNotices: (records) => void ingest(records),
})

/** The address holds the member's token: it must not be logged. */
const socketAddress = () =>
  `${settings.serverOrigin}/ws?token=${encodeURIComponent(store.state.session.accessToken)}`

/** The member's notices. What it tells is reactive. */
export const notificationCenter = {
  /** Can be called whenever the connection may be missing, or the member has a new token. */
  start(): void {
    if (noticeOwner.value && !store.state.app.backgrounded) connection.start(socketAddress())
  },
  suspend: () => connection.stop('application backgrounded'),
  stop: () => connection.stop('service stopped'),
  ingest,
  sync: sharedInSession(pull),
  noticesOf,
  unreadOf,
  markAllRead: markTypeRead,
}
