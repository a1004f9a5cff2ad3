import type { ChatPackage, ChatPush } from '@/chat'
import { memberServices } from '@/services/memberServices'
import { navigation } from '@/services/navigation'
import { asRecordObject, chatPushType } from '@/services/notices/pushRecords'
import type { RoutePath } from '@/services/routes'
import { topPage } from '@/shell/pages/stack'
import type { Tap } from './taps'

const chatRoute: RoutePath = 'pagesChat/chat/chat'

export function chatPushIn(payload: unknown): ChatPush['data'] | undefined {
  const { type, data } = asRecordObject(payload) ?? {}
  return type === chatPushType ? (asRecordObject(data) as ChatPush['data'] | undefined) : undefined
}

/** Opens the chat that the message stands in; nothing when the push was for somebody else. */
export const chatTap = (push: ChatPush['data']): Tap => ({
  id: JSON.stringify([push.conversation_id, push._id ?? push.create_time]),
  memberId: '',
  scope: 'push.im-click',
  async open(isCurrent) {
    await memberServices.imService.login({ waitForSync: false })
    // Guests and most starts need no chat.
    const { chat } = await import('@/chat')
    // On a bad connection the sign-in ends before it is known who signed in.
    await chat.whenLoaded()
    if (!isCurrent() || push.to_uid !== chat.state.currentUser._id || !(await isOpenToMember(chat, push))) return
    await navigation.whenIdle()
    if (!isCurrent()) return
    const { conversation_id, group_id } = push
    const open = topPage()?.route === chatRoute ? navigation.replace : navigation.push
    await open(`/${chatRoute}`, { conversation_id, group_id })
  },
})

/** A group may be gone, or the member may have left it. */
async function isOpenToMember(
  chat: ChatPackage,
  { conversation_id, group_id }: ChatPush['data'],
): Promise<boolean> {
  if (!group_id) return true
  const conversation = await chat.conversations.get({ conversation_id })
  return Boolean(conversation.id)
}
