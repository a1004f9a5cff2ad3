import { computed, ref, shallowReactive } from 'vue'
import { currentMemberId } from '@/services/profile/memberId'
import { storage } from '@/services/storage'
import { parseDate } from '@/services/values/dates'
import { onForeignChange } from '@/shell/storage'
import { store } from '@/store'
import {
  asRecordObject,
  friendNoticeType,
  isNoticeRecord,
  toNoticeRecord,
  type NoticeRecord,
} from './pushRecords'

/** The newest first. */
type Notices = Map<number, readonly NoticeRecord[]>

/** More would fill the phone's storage, which drafts and the session need too. */
const keptOfEachType = 500
const keptEvents = 100

const storageKey = (memberId: string) => `notification:notices:${memberId}`

/** Empty for a guest. */
export const noticeOwner = computed(() =>
  store.getters['session/authenticated'] ? currentMemberId() : '',
)

/** How often another tab of the browser has written the notices, which all of them keep in the same place. */
const foreignChanges = ref(0)

/** Without it, what another tab was told would be lost at the next notice that comes here. */
export function followStoredNotices(): void {
  onForeignChange(
    () => storageKey(noticeOwner.value),
    () => foreignChanges.value++,
  )
}

/** What the member has been told, as far as this phone keeps it. Reactive, like all that is read from it. */
const book = computed(() => {
  void foreignChanges.value
  const memberId = noticeOwner.value
  return { memberId, notices: shallowReactive(memberId ? storedNotices(memberId) : new Map()) as Notices }
})

function storedNotices(memberId: string): Notices {
  const stored = asRecordObject(storage.get<unknown>(storageKey(memberId)))
  const notices: Notices = new Map()
  for (const [type, records] of Object.entries(asRecordObject(stored?.notices) ?? {})) {
    if (!Array.isArray(records)) continue
    for (const record of records) restore(notices, memberId, { type, ...asRecordObject(record) })
  }
  arrange(notices)
  return notices
}

function restore(notices: Notices, memberId: string, record: Record<string, unknown>): void {
  const isSummary = 'un_read_num' in record || 'unread' in record
  const notice = isSummary && !isNoticeRecord(record) ? null : toNoticeRecord(record)
  if (!notice || !isFor(notice, memberId)) return
  if (!Array.isArray(notice.event_ids)) delete notice.event_ids
  const others = notices.get(notice.type) ?? []
  const same = others.find(({ msg_batch_id }) => msg_batch_id === notice.msg_batch_id)
  if (same) same.isRead ||= notice.isRead
  else notices.set(notice.type, [...others, notice])
}

const isFor = ({ recipient_user_id }: NoticeRecord, memberId: string) =>
  recipient_user_id === '' || recipient_user_id === memberId

/** Puts the newest first, and drops the oldest where there are too many. */
function arrange(notices: Notices, types: Iterable<number> = notices.keys()): void {
  for (const type of [...types]) {
    const sorted = [...(notices.get(type) ?? [])].sort((one, other) => timeOf(other) - timeOf(one))
    notices.set(type, sorted.slice(0, keptOfEachType))
  }
}

const timeOf = ({ created_at }: NoticeRecord) => parseDate(created_at).getTime() || 0

/** The newest first. */
export function noticesOf(type: number): readonly NoticeRecord[] {
  return book.value.notices.get(type) ?? []
}

export function unreadOf(type: number): number {
  return noticesOf(type).filter(({ isRead }) => !isRead).length
}

export function markTypeRead(type: number): void {
  if (!unreadOf(type)) return
  const read = noticesOf(type).map((notice) => ({ ...notice, isRead: true }))
  book.value.notices.set(type, read)
  saveNotices()
}

/** Answers whether the phone had room for them. */
export function saveNotices(): boolean {
  const { memberId, notices } = book.value
  try {
    storage.set(storageKey(memberId), { notices: Object.fromEntries(notices) })
    return true
  } catch {
    return false
  }
}

interface Entry {
  notice: NoticeRecord
  /** The member has not been told of this before. */
  isNew: boolean
}

/** Takes in the notices that are for this member, in memory only. */
export function enterNotices(records: readonly unknown[]): Entry[] {
  const entries = records.map(enterNotice).filter((entry) => entry !== null)
  arrange(book.value.notices, new Set(entries.map(({ notice }) => notice.type)))
  return entries
}

/** The same event counts once, and of one applicant stands one request of friendship, the latest. */
function enterNotice(record: unknown): Entry | null {
  const { memberId, notices } = book.value
  const notice = toNoticeRecord(record)
  if (!notice || !memberId || !isFor(notice, memberId)) return null

  const same = notices.get(notice.type) ?? []
  const match = same.find((other) => isSameMatter(other, notice))
  if (!match) {
    const entered = { ...notice, event_ids: [notice.msg_batch_id] }
    notices.set(notice.type, [entered, ...same])
    return { notice: entered, isNew: true }
  }
  const events = match.event_ids ?? [match.msg_batch_id]
  const isKnown = events.includes(notice.msg_batch_id)
  const isOutdated = isKnown
    ? match.msg_batch_id !== notice.msg_batch_id
    : parseDate(notice.created_at) < parseDate(match.created_at)
  if (isOutdated) return { notice, isNew: false }

  const merged = {
    ...match,
    ...notice,
    from: notice.from || match.from,
    isRead: notice.isRead || (isKnown && match.isRead),
    event_ids: [...new Set([...events, notice.msg_batch_id])].slice(-keptEvents),
  }
  notices.set(
    notice.type,
    same.map((other) => (other === match ? merged : other)),
  )
  return { notice: merged, isNew: !isKnown }
}

function isSameMatter(known: NoticeRecord, { type, msg_batch_id, from }: NoticeRecord): boolean {
  if (known.msg_batch_id === msg_batch_id) return true
  if (type !== friendNoticeType) return false
  return Boolean(known.event_ids?.includes(msg_batch_id)) || (from !== '' && known.from === from)
}
