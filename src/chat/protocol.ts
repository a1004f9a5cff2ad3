/**
 * What the chat and its cloud say to each other.
 *
 * - A call is a POST to `<cloud>/chat/<its name>` with JSON, and with the token of the sign-in as `Authorization`.
 *   The cloud takes from the token who asks, never from what is asked. Its answer is a `ChatReply`.
 * - A file is a PUT of its bytes to `<cloud>/chat/files/<path>`, answered as `{ fileID }`.
 * - What others do comes over a WebSocket at `<cloud>/chat/live`, as `LiveAnswer`.
 *
 * Times are milliseconds since 1970.
 */

declare const kind: unique symbol
/** A person in the chat. The same person's id in the rest of the app is a `BusinessUserId`. */
export type ImUserId = string & { readonly [kind]: 'chat' }
/** A member of the app, as the app server numbers them. */
export type BusinessUserId = string & { readonly [kind]: 'business' }

/** The id of the conversation between two people: both, and the cloud, form the same one. */
export function singleConversationId(one: ImUserId, other: ImUserId): string {
  return `single_${[one, other].sort().join('_')}`
}

export interface ChatReply<T> {
  /** 0 for a success. */
  errCode: number
  errMsg?: string
  data?: T
}

/**
 * Messages by which the platform speaks, such as that money has come in: sellers ship goods for it. The cloud takes them
 * from no member.
 */
export const platformTypes: readonly string[] = ['order', 'pay-notify', 'encryption']

/** The code of a reply about a member who has no account in the chat. */
export const noChatAccount = 1001
/** The code of a reply to a token that holds no longer. */
export const tokenExpired = 1002

export interface ImPicture {
  url: string
}

export interface ImUser {
  _id: ImUserId
  nickname: string
  avatar_file: ImPicture | null
}

export interface MessageRecord {
  _id: string
  /** The sender's own id of the message, by which the cloud and the sender know a repeat. */
  client_id: string
  conversation_id: string
  group_id?: string
  from_uid: ImUserId
  /** The peer; none in a group. */
  to_uid?: ImUserId
  type: string
  body: unknown
  about_msg_id?: string
  appId?: string
  client_create_time: number
  /** Rises from message to message of a conversation: it orders them, and pages go by it. */
  create_time: number
}

export type NewMessage = Omit<MessageRecord, '_id' | 'from_uid' | 'create_time'> & {
  isRetries?: boolean
  chat_source?: unknown
  /** Does its work unseen: it raises no count, changes no row, and stands in no list. */
  isSilent?: boolean
}

export interface GroupRecord {
  _id: string
  name: string
  avatar_file: ImPicture | null
  notice: string
  notice_time: number | null
  member_count: number
  /** Only the owner and managers may write. */
  isMuteAllMembers: boolean
}

/** 0 a member, 1 a manager, 2 the owner. */
export type GroupRole = 0 | 1 | 2

export interface GroupMember {
  _id: string
  group_id: string
  user: ImUser
  role: GroupRole
  active_time: number
}

/** Whoever was deleted, and of whom the cloud knows no more, is in the group until somebody removes them. */
export type GroupMemberRecord = Omit<GroupMember, 'user'> & { user_id: ImUserId; user: ImUser | null }

/** A conversation as one of its members has it. */
export interface ConversationRecord {
  /** "single_…", the same on both sides, or "group_" and the group's id: never text that reads as JSON. */
  id: string
  friend_uid?: ImUserId
  user_info?: ImUser
  group_id?: string
  group?: GroupRecord
  title: string
  avatar_file: ImPicture | null
  /** The last message in a few words. */
  note: string
  time: number
  unread_count: number
  hidden: boolean
  /** The member has left the group. */
  leave: boolean
}

export interface Friend {
  friend_uid: ImUserId
  user: ImUser
  /** What the member calls this friend. */
  remark: string
}

/** 0 waiting, 100 accepted, -100 refused. */
export type InvitationState = 0 | 100 | -100

export interface Invitation {
  _id: string
  from_uid: ImUserId
  to_uid: ImUserId
  state: InvitationState
}

/** Tells of an invitation. */
export interface ChatNotification {
  _id: string
  is_read: boolean
  create_time: number
  payload: {
    data: { _id: string; from_uid: ImUserId }
    state: '' | 'confirm' | 'cancel'
  }
}

export interface SignIn {
  /** Access token of the app's own session, which the cloud checks with the app server. */
  token: string
  authorization: string
  client_from: string
  user_id: BusinessUserId
  mainAppInfo?: { device_id: string; push_clientid: string; appid: string }
}

interface Call<Asked, Answer> {
  asked: Asked
  answer: Answer
}
type Page = { limit: number }

export interface ChatCalls {
  /** The only call without a token. */
  signIn: Call<SignIn, { newToken: { token: string; tokenExpired: number } }>
  /** Ends the token and the pushes to this phone. */
  signOutDevice: Call<object, null>
  /** What a signed-in phone begins with. `event` is the number of the newest live event. */
  start: Call<object, { user: ImUser; unread: number; event: number }>

  /** Fails with `noChatAccount`. */
  chatIdOf: Call<{ user_id: BusinessUserId }, ImUserId>
  businessIdOf: Call<{ user_id: ImUserId }, BusinessUserId>
  users: Call<{ ids: ImUserId[] }, ImUser[]>

  /** Repeated with the same `client_id`, it answers with the message that stands. */
  sendMessage: Call<NewMessage, { _id: string; create_time: number }>
  /** The newest ones, or the newest before a time; the oldest first, without silent ones. */
  messages: Call<{ conversation_id: string; before?: number } & Page, MessageRecord[]>
  /** All since a time, the oldest first. */
  messagesSince: Call<{ conversation_id: string; after: number } & Page, MessageRecord[]>
  /** Those of the member's own messages that have arrived. */
  arrivedMessages: Call<{ client_ids: string[] }, MessageRecord[]>

  /** The newest first. With `conversation_id` this one alone, also a hidden one. */
  conversations: Call<
    { conversation_id?: string; before?: number; isUnread?: boolean } & Page,
    ConversationRecord[]
  >
  /** Makes the conversation with a friend, or answers with the one that stands. */
  addConversation: Call<{ friend_uid: ImUserId }, ConversationRecord>
  changeConversation: Call<{ id: string; hidden?: boolean; unread_count?: 0 }, null>
  unreadCounts: Call<object, { total: number; conversations: { id: string; unread_count: number }[] }>

  friends: Call<{ after?: ImUserId; friend_uid?: ImUserId } & Page, Friend[]>
  /** Fails with a text that holds "not friend" when they are none. */
  removeFriend: Call<{ friend_uid: ImUserId }, null>
  changeRemark: Call<{ friend_uid: ImUserId; remark: string }, null>
  /** Makes the chat's friends of the member those of the app server. */
  syncExternalFriends: Call<{ user_ids: BusinessUserId[] }, { added: number }>
  /** The newest one from this person, or the one with this id. */
  invitation: Call<{ from_uid: ImUserId; _id?: string }, Invitation | null>
  /** Only who was invited may answer; accepting makes both friends. */
  answerInvitation: Call<{ _id: string; state: 100 | -100 }, null>
  notifications: Call<{ before?: number; _id?: string } & Page, ChatNotification[]>
  changeNotification: Call<{ _id: string; is_read: boolean; payload: ChatNotification['payload'] }, null>

  /** Makes a group when `group_id` is false, else adds people to it. */
  chooseUserIntoGroup: Call<
    { user_ids: ImUserId[]; group_id: string | false; groupInfo?: { name: string } },
    { group_id: string }
  >
  /** By role, then by when they were last active, then by `_id`; the greatest first. */
  groupMembers: Call<{ group_id: string; skip?: number; keyword?: string } & Page, GroupMemberRecord[]>
  /** For its owner and managers. */
  changeGroup: Call<
    { group_id: string } & Partial<Pick<GroupRecord, 'name' | 'notice' | 'isMuteAllMembers'>>,
    GroupRecord
  >
  removeFromGroup: Call<{ group_id: string; user_ids: ImUserId[] }, null>
  leaveGroup: Call<{ group_id: string }, null>

  /** An address that serves the file for a while. */
  fileUrl: Call<{ fileID: string }, string>
}

/** What the phone says first on the live connection. `after` is the last event that it knows. */
export interface LiveStart {
  token: string
  after: number
}

export type LiveEvent =
  /** To everybody in the conversation, the sender too; with the conversation as the receiver has it now. */
  | { name: 'message'; message: MessageRecord; isSilent?: boolean; conversation: ConversationRecord }
  /** Read, hidden, renamed, joined or left, here or on another phone. */
  | { name: 'conversation'; conversation: ConversationRecord }
  | { name: 'notification'; notification: ChatNotification }
  | { name: 'friend'; friend: Friend; isRemoved?: boolean }

export type LiveAnswer =
  /** Numbered without gaps for each member. */
  | { number: number; event: LiveEvent }
  /** The events since `after` have been sent, up to this one. */
  | { ready: number }
  /** They are no longer kept: the phone reads everything again and goes on from this one. */
  | { restart: number }
  /** The token holds no longer. */
  | { expired: true }

/** What the cloud pushes to a member without a live connection. Its type tells it from the pushes of others. */
export interface ChatPush {
  type: 'chat-message'
  data: Pick<MessageRecord, '_id' | 'conversation_id' | 'group_id' | 'create_time'> & {
    /** The member who gets it, also in a group. */
    to_uid: ImUserId
  }
}

/** Either side may say "ping", and gets "pong". */
export const ping = 'ping'
export const pong = 'pong'
