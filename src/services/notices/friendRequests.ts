import { reactive } from 'vue'
import { relationshipApi } from '@/services/friends/api'
import { toFriendRequestPage, type FriendRequest } from '@/services/friends/records'
import { newestOnly } from '@/services/newestOnly'
import { noteSession } from '@/services/sessionGeneration'
import { storage } from '@/services/storage'
import { parseDate } from '@/services/values/dates'
import { firstPresent, toText } from '@/services/values/fields'
import { noticeOwner } from './book'

export interface FriendRequestSummary {
  preview: string
  createdAt: string
  timestamp: number
}

const initialState = () => ({
  /** Requests that wait for an answer. */
  count: 0,
  /** Those of them that the member has not seen. */
  unreadCount: 0,
  /** The member has looked at the list. */
  viewed: false,
  loaded: false,
  latest: null as FriendRequestSummary | null,
})

export const friendRequestState = reactive(initialState())

const pageSize = 100
const begin = newestOnly()
let waiting: FriendRequest[] = []
/** What the member has looked at in this run, for which the phone may have had no room. */
let seen: unknown[] = []
let underWay: { isCurrent: () => boolean; answer: Promise<number> } | undefined

const viewedKey = () => `relationship:friend-requests-viewed:${encodeURIComponent(noticeOwner.value)}`

function viewedRequests(): Set<unknown> {
  const stored = storage.get<unknown>(viewedKey())
  return new Set(Array.isArray(stored) ? [...stored, ...seen] : seen)
}

/** A request that was sent again counts as another one. */
export function friendRequestKey({ raw, id, requestReason }: FriendRequest, account?: unknown): string {
  return JSON.stringify([
    toText(firstPresent(raw.request_id, raw.apply_id, account, id)),
    toText(firstPresent(raw.created_at, raw.apply_time, raw.updated_at)),
    requestReason,
  ])
}

/** Earlier versions named some applicants by their chat accounts. */
const keysOf = (request: FriendRequest) => [friendRequestKey(request), friendRequestKey(request, request.accid)]

/** Counts the requests that wait for an answer. Callers share a count that is under way, unless they force a new one. */
export function refreshFriendRequests({ force = false } = {}): Promise<number> {
  if (!noticeOwner.value) {
    resetFriendRequests()
    return Promise.resolve(0)
  }
  if (underWay?.isCurrent() && !force) return underWay.answer
  const started = { isCurrent: noteSession(), answer: count() }
  const drop = () => {
    if (underWay === started) underWay = undefined
  }
  underWay = started
  started.answer.then(drop, drop)
  return started.answer
}

async function count(): Promise<number> {
  const [isNewest, isSameSession] = [begin(), noteSession()]
  const requests = await waitingRequests()
  if (isNewest() && isSameSession()) {
    waiting = requests
    Object.assign(friendRequestState, {
      count: requests.length,
      unreadCount: unseen(requests),
      latest: newest(requests.map(summaryOf)),
      loaded: true,
    })
  }
  return requests.length
}

async function waitingRequests(): Promise<FriendRequest[]> {
  const requests: FriendRequest[] = []
  for (let page = 1, lastPage = 1; page <= lastPage; page++) {
    const { data } = await relationshipApi.friendRequests({ page, limit: pageSize })
    const answer = toFriendRequestPage(data)
    lastPage = Math.max(answer.lastPage, Math.ceil(answer.total / pageSize))
    requests.push(...answer.items.filter(({ requestStatus }) => requestStatus === 0))
  }
  return requests
}

function unseen(requests: FriendRequest[]): number {
  const viewed = viewedRequests()
  const isUnseen = (request: FriendRequest) => !keysOf(request).some((key) => viewed.has(key))
  return new Set(requests.filter(isUnseen).map((request) => friendRequestKey(request))).size
}

function newest(summaries: FriendRequestSummary[]): FriendRequestSummary | null {
  return summaries.reduce<FriendRequestSummary | null>(
    (latest, summary) => (latest && latest.timestamp >= summary.timestamp ? latest : summary),
    null,
  )
}

function summaryOf({ raw, name, requestReason }: FriendRequest): FriendRequestSummary {
  const reason = requestReason.trim().replace(/\s+/g, ' ')
  const createdAt = toText(firstPresent(raw.created_at, raw.apply_time, raw.updated_at))
  return {
    preview: reason ? `${name}：${reason}` : `${name}请求添加您为好友`,
    createdAt,
    timestamp: parseDate(createdAt).getTime() || 0,
  }
}

/** The member has seen the list of requests. */
export function markFriendRequestsViewed(): void {
  if (!noticeOwner.value) return
  Object.assign(friendRequestState, { unreadCount: 0, viewed: true })
  seen = [...new Set([...viewedRequests(), ...waiting.map((request) => friendRequestKey(request))])]
  try {
    storage.set(viewedKey(), seen)
  } catch {
    // They count as new again after a restart.
  }
}

/** One request has been answered. */
export function onFriendRequestHandled(): void {
  const { count, unreadCount } = friendRequestState
  Object.assign(friendRequestState, {
    count: Math.max(0, count - 1),
    unreadCount: Math.max(0, unreadCount - 1),
    latest: null,
  })
  refreshFriendRequests({ force: true }).catch(() => {})
}

export function resetFriendRequests(): void {
  begin()
  underWay = undefined
  waiting = []
  seen = []
  Object.assign(friendRequestState, initialState())
}
