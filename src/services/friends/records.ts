/*
 * Flattens the differing server records of friends, requests and follows into one shape that lists
 * can show. The central conversion looks for each value in the record, in the person nested in it
 * and in the company, in an order chosen field by field. Letter groups and request pages both run
 * their rows through it; requests then replace the id and add one for the request itself. The
 * untouched record travels along as `raw`.
 */
import { presetImageUrl } from '@/services/media/imageUrls'
import { friendUserIdOf } from '@/services/people/ids'
import { nameOf } from '@/services/people/names'
import type { AvatarUser, PersonRecord } from '@/services/people/records'
import { toPage, type PageResult, type ServerPage } from '@/services/request/pages'
import {
  entriesOf,
  firstPresent,
  splitList,
  toNumber,
  type Fields,
  type Id,
  type Numeric,
} from '@/services/values/fields'
import { cityAreaText } from '@/services/values/places'

/** Friends, friend requests and follows. */

type Friend = PersonRecord & Fields<{ relate_name: string | string[]; uni_im_uid: Id }>

/**
 * Each of these may be absent, and numbers may come as text, so read them through the conversion
 * below and not directly.
 */
export type FriendRecord = Friend &
  Fields<{
    user: Friend
    operate_user: Friend & Fields<{ type: Numeric }>
    friend_user_id: Id
    friend_uid: Id
    accid: Id
    /** Whom a follow is about. */
    concern_id: Id
    latitude: Numeric
    longitude: Numeric
    is_copied: Numeric
    private_map_count: Numeric
    concern_user_relate_count: Numeric
    fan_user_relate_count: Numeric
    status: Numeric
    desc: string
    request_id: Id
    apply_id: Id
    created_at: string
    apply_time: string
    updated_at: string
  }>

export interface RelationshipUser {
  raw: FriendRecord
  id: Id
  accid: Id
  name: string
  avatar: string
  avatarUser: AvatarUser
  role: string
  companyName: string
  hometown: string
  address: string
  latitude: number
  longitude: number
  tags: string[]
  isCopied: boolean
  isFollowing: boolean
  /** -1 no request, 0 pending, 1 agreed, 2 refused. */
  requestStatus: number
  requestReason: string
}

/**
 * Precedence differs by field: ids, tags and flags ask the outer record first, while pictures,
 * city and area ask the person first. Keep the order of the arguments when adding a field, since
 * the first one present wins.
 */
export function toFriendItem(record: FriendRecord): RelationshipUser {
  // Without a nested person the record stands for the person itself, so flat records pass through
  // the same lookups. A null `user` falls through to `operate_user`.
  const person: Friend = record.user ?? record.operate_user ?? record
  // The empty object lets the company lookups below give undefined, so that they move on to the
  // person's and the record's own fields.
  const company = record.company ?? person.company ?? {}
  const avatar = firstPresent(person.icon, person.avatar, record.icon)
  return {
    raw: record,
    id:
      firstPresent(
        record.friend_user_id,
        record.friend_uid,
        record.operation_user_id,
        person.operation_user_id,
        record.user_id,
        person.id,
        record.id,
      ) ?? '',
    accid: firstPresent(record.im_info?.accid, person.im_info?.accid, record.accid) ?? '',
    name: nameOf(person, record),
    avatar: presetImageUrl(avatar, 'avatar90'),
    avatarUser: {
      user_achievement: firstPresent(record.user_achievement, person.user_achievement) ?? {},
      is_auth: toNumber(firstPresent(record.is_auth, person.is_auth)),
    },
    role: firstPresent(company.job_name, person.job_name, record.job_name) ?? '',
    companyName: firstPresent(company.company_name, person.company_name, record.company_name) ?? '',
    hometown: cityAreaText({
      city: person.city || record.city,
      area: person.area || record.area,
    }),
    address:
      firstPresent(company.address, company.full_address, person.address, record.address) ?? '',
    latitude: toNumber(firstPresent(company.latitude, record.latitude)),
    longitude: toNumber(firstPresent(company.longitude, record.longitude)),
    tags: splitList(firstPresent(record.relate_name, person.relate_name)),
    isCopied: toNumber(firstPresent(record.is_copied, record.private_map_count)) === 1,
    isFollowing:
      toNumber(firstPresent(record.concern_user_relate_count, record.fan_user_relate_count)) === 1,
    requestStatus: Number(firstPresent(record.status) ?? -1),
    requestReason: record.desc ?? '',
  }
}

export interface LetterGroup {
  letter: string
  users: RelationshipUser[]
}

export type ServerLetterGroup = Fields<{ letter: string; data: FriendRecord[] }>

/** The friend list as the server groups it, with each letter once and without those that nobody has. */
export function groupByLetter(groups: ServerLetterGroup[] | null | undefined): LetterGroup[] {
  // A Map keeps the order in which keys were first set, so groups come out in the server's order
  // and a repeated letter joins its first place.
  const byLetter = new Map<string, RelationshipUser[]>()
  for (const { letter, data } of entriesOf(groups)) {
    const users = entriesOf(data).map(toFriendItem)
    // People without a letter share "#" with those the server puts there. For example "" with user
    // 2, then "#" with user 3, gives one group holding 2 and 3.
    const others = byLetter.get(letter || '#') ?? []
    // The key is set only when there are users; an empty group therefore neither shows up nor
    // reserves a place in the order.
    if (users.length) byLetter.set(letter || '#', [...others, ...users])
  }
  return Array.from(byLetter, ([letter, users]) => ({ letter, users }))
}

export interface FriendRequest extends RelationshipUser {
  requestId: Id
}

/** Unlike other lists, this one never comes bare: a bare list gives an empty page. */
export function toFriendRequestPage(
  answer: ServerPage<FriendRecord> | null | undefined,
): PageResult<FriendRequest> {
  // The list is swapped for null before `toPage` sees it, which then answers with no items on page
  // 1 of 1. The counters of a real page are kept below, and only its items are converted.
  const page = toPage<FriendRecord>(Array.isArray(answer) ? null : answer)
  return { ...page, items: page.items.map(toFriendRequest) }
}

/**
 * Two ids must stay apart: `id` is the other member, `requestId` is the request to be answered.
 * The record's own `id` serves as the request's id when `request_id` and `apply_id` are missing,
 * as with { id: 7 }.
 */
export function toFriendRequest(record: FriendRecord): FriendRequest {
  // The spread must come before `id`, because the general conversion may fall back to the record's
  // own id, which for a request is not a member's.
  const item = toFriendItem(record)
  return {
    ...item,
    id: friendUserIdOf(item),
    requestId: firstPresent(record.request_id, record.apply_id, record.id) ?? '',
  }
}
