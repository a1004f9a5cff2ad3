import { platformTypes, type ImMessage, type ImUserId } from '@/chat'
import { entriesOf, type Id, type Numeric } from '@/services/values/fields'

/** What messages hold, by their type. Pictures, videos and files hold a `MediaMessageBody`, texts a string. */

/** "location" */
export interface LocationMessageBody {
  version: 1
  name: string
  address: string
  latitude: number
  longitude: number
}

/** "business-card". Cards of older apps have no `share_code`. */
export interface BusinessCardMessageBody {
  version: 1 | 2
  /** The member's id in the app, not in the chat. */
  userId: string
  name: string
  avatar: string
  company: string
  position: string
  share_code?: string
  path?: string
}

/** "goods-card" */
export interface GoodsCardMessageBody {
  version: 1
  goodsId: string
  /** The same as the server has it; only goods that were shared carry it. */
  id?: Id
  title: string
  description: string
  price: Numeric
  image: string
  path: string
}

/** "chat-confirm", which nobody sees. */
export interface ChatConfirmMessageBody {
  version: 1
  userId: string
}

/** "sound" */
export interface SoundMessageBody {
  url: string
  /** Seconds. */
  time: number
}

/** "userinfo-card" */
export interface UserCardMessageBody {
  user_id: ImUserId
}

/** "history": messages that were forwarded together, the oldest first. */
export interface HistoryMessageBody {
  title: string
  msgList: ImMessage[]
}

/** The messages of a record. Whoever sends it can make them up, so none of them speaks for the platform. */
export const recordedMessages = ({ msgList }: { msgList?: unknown }): ImMessage[] =>
  entriesOf(msgList as ImMessage[]).map((message) =>
    platformTypes.includes(message.type) ? { ...message, type: '' } : message,
  )
