import { shallowReactive } from 'vue'
import { chat, type BusinessUserId, type ImConversation, type ImMessage } from '@/chat'
import type { ChatAllowance } from '@/services/im/allowance'
import type { CircleProfile } from '@/services/people/api'
import { givenNameOf } from '@/services/people/names'
import { noteSession } from '@/services/sessionGeneration'

/** What the server says of a chat with one person. */
export interface ChatRules extends ChatAllowance {
  /** These rules can be acted on. */
  chatRulesReady: boolean
  /** They came from the server, not from this phone. */
  chatRulesVerified: boolean
  isFriend: boolean
  /** The member has agreed to this chat. */
  isConfirmed: boolean
}

/** A chat as long as its page shows it: what more than one part of the page needs. */
export interface ChatRoom extends ChatRules {
  /** The page draws each one anew. */
  readonly id: number
  readonly conversation: ImConversation
  readonly isGroupChat: boolean
  /** What was unread when it was opened. */
  readonly unread: number
  readonly isSameMember: () => boolean
  /** False once the page is gone; what was sent still arrives then. */
  isOpen: boolean
  /** The peer of a chat with one person; "" until it is known. */
  externalUserId: BusinessUserId | ''
  businessTitle: string
  participant: CircleProfile
  /** The message that is being replied to. */
  answerMsg?: ImMessage
  /** Goods that the member came to ask about. */
  goodsDraft?: Record<string, unknown>
}

let lastId = 0

export function openRoom(conversation: ImConversation): ChatRoom {
  const friend = conversation.friend_uid
  return shallowReactive<ChatRoom>({
    id: ++lastId,
    conversation,
    isGroupChat: Boolean(conversation.group_id),
    unread: conversation.unread_count,
    isSameMember: noteSession(),
    isOpen: true,
    externalUserId: '',
    businessTitle: '',
    participant: {},
    chatStatus: '',
    canSendNum: 0,
    chatRulesReady: false,
    chatRulesVerified: false,
    isFriend: friend !== undefined && chat.friends.find(friend) !== undefined,
    isConfirmed: false,
    goodsDraft: takeGoodsDraft(conversation),
  })
}

/** It is offered once; who comes back later came for something else. */
function takeGoodsDraft(conversation: ImConversation): ChatRoom['goodsDraft'] {
  const { businessDraft } = conversation
  delete conversation.businessDraft
  return businessDraft?.type === 'goods' ? businessDraft.payload : undefined
}

/** What the member calls a friend comes before the name that the friend goes by. */
export function peerNameOf({ conversation, businessTitle }: ChatRoom): string {
  const { friend_uid, title } = conversation
  const remark = friend_uid && chat.friends.find(friend_uid)?.remark
  return remark || businessTitle || givenNameOf({ name: title })
}

export function navTitleOf(room: ChatRoom): string {
  if (!room.isGroupChat) return peerNameOf(room)
  const { title, group, group_id } = room.conversation
  return group && !group_id?.startsWith('__tmp') ? `${title}（${group.member_count}）` : title
}
