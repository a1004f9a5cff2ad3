import type {
  ChatNotification,
  ConversationRecord,
  GroupMember,
  GroupRecord,
  ImUserId,
  Invitation,
  MessageRecord,
} from '@/chat/protocol'
import type { World } from '../world'
import type { Inbox } from './inbox'
import type { ChatToken } from './tokens'

/** All that the chat's cloud keeps. */
export interface ChatCloud {
  /** The ids of members by those of their accounts. */
  accounts: Map<ImUserId, number>
  tokens: Map<string, ChatToken>
  /** By owner, then by id. */
  conversations: Map<ImUserId, Map<string, OwnConversation>>
  /** By conversation, the oldest first. Silent ones stand in no list. */
  messages: Map<string, MessageRecord[]>
  /** Silent ones too, by sender and the sender's own id. */
  arrived: Map<string, MessageRecord>
  groups: Map<string, Group>
  /** By owner: what the owner calls each friend. */
  friends: Map<ImUserId, Map<ImUserId, string>>
  /** The oldest first. */
  invitations: Invitation[]
  /** By owner, the oldest first. */
  notifications: Map<ImUserId, ChatNotification[]>
  inboxes: Map<ImUserId, Inbox>
  lastTime: number
  lastId: number
}

/** What one member has of a conversation for themselves. */
export interface OwnConversation
  extends Pick<
    ConversationRecord,
    'id' | 'friend_uid' | 'group_id' | 'note' | 'time' | 'unread_count' | 'hidden'
  > {
  /** When the member was out of the group, and what they had left; the last time has no end while they still are. */
  absences: { from: number; until: number; group: GroupRecord }[]
}

export interface Group extends Omit<GroupRecord, 'member_count'> {
  members: Map<ImUserId, Pick<GroupMember, '_id' | 'role' | 'active_time'>>
}

export const emptyCloud = (): ChatCloud => ({
  accounts: new Map(),
  tokens: new Map(),
  conversations: new Map(),
  messages: new Map(),
  arrived: new Map(),
  groups: new Map(),
  friends: new Map(),
  invitations: [],
  notifications: new Map(),
  inboxes: new Map(),
  lastTime: 0,
  lastId: 0,
})

/** The present, but later than any answer before: pages go by time, so no two rows may share one. */
export function nextTime({ chat, now }: World): number {
  chat.lastTime = Math.max(now(), chat.lastTime + 1)
  return chat.lastTime
}

export const newId = ({ chat }: World, kind: string) => `${kind}_${++chat.lastId}`

/** What a map holds for a key, made when it holds nothing yet. */
export function heldIn<Key, Value>(map: Map<Key, Value>, key: Key, make: () => Value): Value {
  const held = map.get(key) ?? make()
  map.set(key, held)
  return held
}
