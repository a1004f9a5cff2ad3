import { chat, type BusinessUserId, type ImConversation } from '@/chat'
import type { ChatDraft, ChatOptions, TextDraft } from '@/services/memberServices'
import { deepCopy } from '@/services/values/deepCopy'
import { topPage } from '@/shell/pages/stack'
import { withCloudText } from './cloudText'
import { openConversation } from './conversations'
import { peerIdOf, resolveExternalUserId } from './identity'
import { noteMember } from './member'
import { markGoodsConsult } from './scene'
import { ensureReady } from './signIn'

/** Opens the chat with whom a record is about, and answers with the peer's id: null when the member has gone on. */
export async function openDirectChat(
  peer: object,
  { prefill, draft = prefill, goodsConsult, fromFeedCard, page = topPage() }: ChatOptions = {},
): Promise<BusinessUserId | null> {
  await ensureReady()
  const member = noteMember()
  const peerId = peerIdOf(peer)
  const conversation = await conversationWith(peerId)
  // The rules for questions about goods hold in chats of the list, and in all that a feed card opens.
  const hasGoodsRules = goodsConsult && (fromFeedCard || (await isInList(conversation)))
  member.check('聊天账号已切换')
  if (topPage() !== page) return null
  if (hasGoodsRules) markGoodsConsult(member.id, conversation.id)
  if (draft) leaveDraft(conversation, draft)
  await openConversation(conversation.id)
  return peerId
}

function leaveDraft(conversation: ImConversation, draft: NonNullable<ChatOptions['draft']>): void {
  if (typeof draft === 'string') conversation.chatInputContent = draft
  else if (isText(draft)) conversation.chatInputContent = draft.payload ?? draft.body ?? draft.text ?? ''
  else conversation.businessDraft = deepCopy(draft)
}

const isText = (draft: ChatDraft | TextDraft): draft is TextDraft => draft.type === 'text'

/** A temporary one when they have not talked yet. */
export async function conversationWith(peer: BusinessUserId): Promise<ImConversation> {
  return chat.conversations.get({ user_id: await resolveExternalUserId(peer) })
}

async function isInList({ id, hidden, is_temp }: ImConversation): Promise<boolean> {
  if (hidden || !is_temp) return !hidden
  const record = await withCloudText(chat.conversations.record(id), '查询聊天会话失败')
  return record !== undefined && !record.hidden
}
