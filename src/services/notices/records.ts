import { presetImageUrl } from '@/services/media/imageUrls'
import { firstImage, type MediaValue } from '@/services/media/records'
import { entriesOf, fieldsOf, firstPresent, toNumber, toText, type Fields, type Id, type Numeric } from '@/services/values/fields'

/** The notice rows of the message tab. */

/** A notice, or the summary of all of one type that are unread. */
type SystemMessageRecord = Fields<{
  id: Id
  msg_id: Id
  type: Id
  msg_type: Id
  name: string
  title: string
  content: string
  body: string
  ps: string
  updated_at: string
  created_at: string
  un_read_num: Numeric
  unread: Numeric
  icon: MediaValue
  avatar: MediaValue
}>

/** The list comes bare, or under one of three names. */
export type UnreadMessages =
  | SystemMessageRecord[]
  | Fields<
      Record<'data' | 'list' | 'messages', SystemMessageRecord[]> & {
        /** Sent back when the notices have arrived. */
        request_at: Id
      }
    >

export interface SystemMessageRow {
  id: Id
  type: Id
  name: string
  preview: string
  createdAt: string
  unread: number
  avatar: string
}

export function toSystemMessageRows(payload: unknown): SystemMessageRow[] {
  const { data, list, messages } = fieldsOf(payload)
  return entriesOf((data || list || messages) as SystemMessageRecord[]).map(toSystemMessageRow)
}

function toSystemMessageRow(message: SystemMessageRecord): SystemMessageRow {
  const ownId = `${message.type || 'message'}-${message.updated_at || ''}`
  return {
    id: firstPresent(message.id, message.msg_id) ?? ownId,
    type: firstPresent(message.type, message.msg_type) ?? 'system',
    name: firstPresent(message.name, message.title) ?? '系统消息',
    preview: firstPresent(message.content, message.body, message.ps) ?? '',
    createdAt: toText(firstPresent(message.updated_at, message.created_at)),
    unread: toNumber(firstPresent(message.un_read_num, message.unread)),
    avatar: presetImageUrl(firstImage(message.icon, message.avatar), 'avatar90'),
  }
}
