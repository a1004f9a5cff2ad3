import { readonly } from 'vue'
import { chat } from '@/chat'
import type { ChatOptions } from '@/services/memberServices'
import { navigation, type PageParams } from '@/services/navigation'
import {
  hasUnloadedUnreadConversations,
  loadConversations,
  openConversation,
  unreadCount,
  unreadParts,
} from './conversations'
import { openDirectChat } from './directChat'
import { sendLocalFile } from './files/localFile'
import { cleanupDeletedFriend, syncBusinessFriends, syncFriendReply } from './friendTasks'
import { groupFriends } from './groupFriends'
import { resolveExternalUserId } from './identity'
import { isSignedIn } from './initialize'
import { retryMessage, sendMessage, sendToUser, type NewMessage } from './messages'
import { newestMessages } from './newestMessages'
import { reportedImCall, type ReportOptions } from './reported'
import { ensureReady, login, logout } from './signIn'
import { imState } from './state'

/** The chat as other services use it: what fails reaches the caller. */
export const imClient = {
  ensureReady,
  login,
  logout,
  resolveExternalUserId,

  loadConversations,
  conversations: () => chat.conversations.loaded,
  unreadCount,
  unreadParts,
  refreshConversationUnread: () => chat.conversations.refreshUnread(),
  hasUnloadedUnreadConversations,
  loadUnreadConversations: () => chat.conversations.loadUnread(),

  openDirectChat,
  openConversation,
  newestMessages,
  sendMessage,
  sendToUser,
  sendLocalFile,
  retryMessage,
  cleanupDeletedFriend,
  syncFriendReply,
  groupFriends,
  subscribe: (listener: Parameters<typeof chat.subscribe>[0]) => chat.subscribe(listener),
}

/** The chat as pages use it: what they only start tells the member why it failed, and answers null then. */
export const imService = {
  ...imClient,
  state: readonly(imState),
  get ready(): boolean {
    return imState.ready
  },

  openDirectChat: (peer: object, options?: ChatOptions) =>
    reportedImCall(() => openDirectChat(peer, options), 'openDirectChat', options),
  openConversation: (id: string, options?: ReportOptions) =>
    reportedImCall(() => openConversation(id), 'openConversation', options),
  sendToUser: (peer: object, message: NewMessage) =>
    reportedImCall(() => sendToUser(peer, message), 'sendToUser'),
  sendText: (peer: object, text: string, options?: ReportOptions) =>
    reportedImCall(() => sendToUser(peer, { body: text }), 'sendText', options),
  openConversationIndex: (query?: PageParams) =>
    reportedImCall(() => openConversationIndex(query), 'openConversationIndex'),
  syncBusinessFriends: (options?: ReportOptions) =>
    reportedImCall(syncBusinessFriends, 'syncBusinessFriends', options),
  createGroup: () => reportedImCall(createGroup, 'createGroup'),
}

async function openConversationIndex(query?: PageParams): Promise<void> {
  await ensureReady()
  await navigation.push('/pagesPackages/im/conversations', query)
}

async function createGroup(): Promise<void> {
  if (!isSignedIn()) throw new Error('请先登录')
  await navigation.push('/pagesPackages/im/createGroup')
}
