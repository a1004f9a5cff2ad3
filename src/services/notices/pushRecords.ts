import type { ChatPush } from '@/chat'
import { firstPresent, parseJson, toText } from '@/services/values/fields'

/**
 * Business notices come as pushes, over the notice socket and in the unread list: bare, with their business fields
 * in a nested record, or flat with a business type in `type`. All of them end as one `NoticeRecord`.
 */
export type PushRecord = Record<string, unknown>

export interface NoticeRecord extends PushRecord {
  /** One of `acceptedNoticeTypes`. */
  type: number
  title: string
  content: string
  /** Who caused it. */
  from: string
  params: PushRecord
  /** Tells it from other notices, however often it comes. */
  msg_batch_id: string
  /** Empty when it names nobody. */
  recipient_user_id: string
  created_at: unknown
  updated_at: unknown
  isRead: boolean
  biz_type?: string
  /** Of all notices that were merged into this one, the newest last. */
  event_ids?: string[]
}

interface ValidPush {
  record: PushRecord
  params: PushRecord
  nested?: PushRecord
  flat: boolean
  recipient: string
}

/** Of pushes that the chat's cloud sends. */
export const chatPushType: ChatPush['type'] = 'chat-message'

export const acceptedNoticeTypes: readonly number[] = [0, 1, 2, 3, 4, 6, 7, 8, 9]
export const friendNoticeType = 4
/** Tells of a chat message and is never kept as a notice. */
const chatNoticeType = 5
const pushScenarios: readonly unknown[] = ['im', 'system', 'social']

/** The record itself, or the one that a text holds as JSON. */
export function asRecordObject(value: unknown): PushRecord | undefined {
  const read = typeof value === 'string' ? parseJson(value) : value
  return typeof read === 'object' && read !== null && !Array.isArray(read)
    ? (read as PushRecord)
    : undefined
}

/** What a notice is about, such as "comment": anything that is no number and no push of the chat. */
export function businessTypeOf(value: unknown): string | undefined {
  const isBusinessType =
    typeof value === 'string' && !/^\s*\d*\s*$/.test(value) && value !== 'business' && value !== chatPushType
  return isBusinessType ? value : undefined
}

/** The business fields of a notice in one record, wherever it carries them. */
export function flattenNoticeParams(value: unknown): PushRecord {
  const record = asRecordObject(value) ?? {}
  const params = nestedRecordOf(record) ?? record
  return {
    ...params,
    type: businessTypeOf(params.type) ?? businessTypeOf(params.biz_type) ?? params.type,
    content_id: params.content_id ?? record.content_id,
    data_type: params.data_type ?? record.data_type,
    content_type: params.content_type ?? record.content_type,
  }
}

const nestedRecordOf = ({ params, params_json }: PushRecord) =>
  asRecordObject(params) ?? asRecordObject(params_json)

const claimsNested = (record: PushRecord) => 'params' in record || 'params_json' in record

/** Tells notices from the summary rows that stand among them in the unread list. */
export function isNoticeRecord(value: unknown): boolean {
  const record = asRecordObject(value)
  if (!record) return false
  if (claimsNested(record)) return true
  const hasIdentity = 'msg_batch_id' in record || 'notice_id' in record
  const { title, body, content, ps } = record
  return hasIdentity && [title, body, content, ps].some((text) => typeof text === 'string')
}

/** Nothing for pushes of the chat and for records that contradict themselves. */
export function validatePushRecord(value: unknown): ValidPush | null {
  const record = asRecordObject(value)
  if (!record || record.type === chatPushType) return null
  const nested = nestedRecordOf(record)
  if (claimsNested(record) && !nested) return null

  const isBusiness = Boolean(businessTypeOf(record.type) ?? businessTypeOf(record.biz_type))
  const flat = isBusiness && (!nested || record.push_scenario != null)
  const recipients = [
    record.recipient_user_id,
    nested?.recipient_user_id,
    flat ? record.user_id : undefined,
  ].filter((id) => id != null && id !== '')
  if (!recipients.every(isId) || new Set(recipients.map(String)).size > 1) return null
  if (flat && !(recipients.length && isCompleteFlat(record))) return null
  return { record, params: flattenNoticeParams(record), nested, flat, recipient: toText(recipients[0]) }
}

const isId = (id: unknown) => ['string', 'number'].includes(typeof id) && String(id).trim() !== ''

const isCompleteFlat = ({ push_scenario, msg_batch_id }: PushRecord) =>
  pushScenarios.includes(push_scenario) && typeof msg_batch_id === 'string' && msg_batch_id.trim() !== ''

/** A push with its business fields in `params`; nothing for what is no push of the app server. */
export function normalizePushRecord(value: unknown): PushRecord | null {
  const push = validatePushRecord(value)
  if (!push || !(push.nested || push.flat)) return null
  const { record, params, flat, recipient } = push
  const type = noticeNumber(params.msg_type ?? record.msg_type ?? record.type)
  const isChatPush = flat && type === chatNoticeType && record.push_scenario === 'im'
  if (type === undefined || !(acceptedNoticeTypes.includes(type) || isChatPush)) return null
  return {
    ...record,
    ...(flat && { biz_type: businessTypeOf(record.type) ?? record.biz_type }),
    recipient_user_id: recipient,
    params: { ...params, msg_type: type, recipient_user_id: recipient },
  }
}

function noticeNumber(value: unknown): number | undefined {
  const isNumber = typeof value === 'number' || (typeof value === 'string' && /^\s*\d+\s*$/.test(value))
  return isNumber ? Number(value) : undefined
}

/** Nothing for what is no notice that the app knows. */
export function toNoticeRecord(value: unknown): NoticeRecord | null {
  const push = validatePushRecord(value)
  if (!push) return null
  const source = push.nested || push.flat ? normalizePushRecord(value) : push.record
  if (!source) return null
  const params = asRecordObject(source.params) ?? {}
  const type = noticeNumber(params.msg_type ?? source.msg_type ?? source.type)
  const msg_batch_id = identityOf(source, params)
  const from = toText(source.from ?? params.from_accid)
  if (type === undefined || !acceptedNoticeTypes.includes(type) || !msg_batch_id) return null
  if (type === friendNoticeType && !from && !push.flat) return null

  const { params_json: _, ...fields } = source
  return {
    ...fields,
    type,
    title: toText(source.title) || (type === friendNoticeType ? '好友申请' : ''),
    content: toText(firstPresent(source.content, source.body, params.content, source.ps)),
    from,
    params,
    msg_batch_id,
    recipient_user_id: push.recipient,
    created_at: source.created_at ?? params.created_at ?? '',
    updated_at: source.updated_at ?? params.created_at ?? source.created_at ?? '',
    isRead: [true, 1, '1'].includes((source.isRead ?? source.is_read) as never),
  }
}

function identityOf(source: PushRecord, params: PushRecord): string {
  const { msg_batch_id, notice_id, msg_id, id } = source
  const identity = msg_batch_id ?? params.msg_batch_id ?? notice_id ?? msg_id ?? id
  return typeof identity === 'string' || Number.isFinite(identity) ? String(identity).trim() : ''
}
