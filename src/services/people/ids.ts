import { toNumber, type Fields, type Id, type Numeric } from '@/services/values/fields'

/** Which member a record or a view model stands for. */

/** An id as text; "" for what names nobody, such as 0. */
export function normalizeId(value: unknown): string {
  const isId = typeof value === 'string' || Number.isFinite(value)
  const text = isId ? String(value).trim() : ''
  return text === '0' ? '' : text
}

function firstId(candidates: unknown[]): string {
  return candidates.map(normalizeId).find(Boolean) ?? ''
}

type OperatedAccount = Fields<{ id: Id; operation_user_id: Id }>

type MemberSource = Fields<{
  friend_user_id: Id
  friend_uid: Id
  operation_user_id: Id
  userId: Id
  user_id: Id
  id: Id
  userType: Numeric
  user_type: Numeric
  user: Fields<{ id: Id }>
  operate_user: OperatedAccount
}>

interface MemberQuery {
  userId?: Id | null
  /** 2 stands for an operated account. */
  userType?: Numeric
  source?: MemberSource
}

export function isOperated({ userType, source = {} }: MemberQuery): boolean {
  return (
    toNumber(userType) === 2 ||
    toNumber(source.userType || source.user_type) === 2 ||
    Boolean(source.operation_user_id || (source.operate_user && !source.user))
  )
}

/** The member behind a card, a friend or an operated account. */
export function resolveUserId(query: MemberQuery): string {
  const { userId, source = {} } = query
  const { user, operate_user: account } = source
  const isAccount = isOperated(query)
  return firstId([
    source.friend_user_id,
    source.friend_uid,
    ...(isAccount ? [source.operation_user_id, account?.operation_user_id] : []),
    userId,
    source.userId,
    source.user_id,
    user?.id,
    ...(isAccount ? [account?.id] : []),
    source.id,
  ])
}

type RequestRecord = Fields<{
  friend_uid: Id
  friend_user_id: Id
  im_info: Fields<{ user_id: Id }>
  imInfo: Fields<{ user_id: Id }>
  user: Fields<{ id: Id }>
  operation_user_id: Id
  operate_user: OperatedAccount
  user_id: Id
  id: Id
}>

/** The other member of a friend request, given as a record or as a view model with its record. */
export function friendUserIdOf(item: RequestRecord & { raw?: RequestRecord | null }): string {
  const record = item.raw ?? item
  return firstId([
    record.friend_uid,
    record.im_info?.user_id,
    record.imInfo?.user_id,
    record.user?.id,
    record.operation_user_id,
    record.operate_user?.operation_user_id,
    record.operate_user?.id,
    record.friend_user_id,
    record.user_id,
    item.raw ? '' : item.id,
  ])
}
