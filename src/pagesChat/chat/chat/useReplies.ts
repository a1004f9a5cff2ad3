import { nextTick, type Ref } from 'vue'
import { chat, type ChatInputContent, type ImUser, type ImUserId } from '@/chat'
import type ImMemberList from '@/components/chat/ImMemberList.vue'
import type ImChatInput from '@/components/chat/input/ImChatInput.vue'
import type { EditorInput } from '@/components/chat/input/ImEditor.vue'
import { everyone } from '@/components/chat/members/everyone'
import { feedback } from '@/services/feedback/feedback'
import type { ChatRoom } from './room'

type Part<T extends abstract new (...args: never) => unknown> = Readonly<Ref<InstanceType<T> | null>>

/** Says in the input whom and what a message is about. */
export function useReplies(
  room: ChatRoom,
  input: Part<typeof ImChatInput>,
  members: Part<typeof ImMemberList>,
) {
  const { conversation } = room
  const isCalled = ({ _id }: Pick<ImUser, '_id'>) => calledIn(conversation.chatInputContent).includes(_id)

  async function setCallAboutUid(user_id: ImUserId, fromTyping = true): Promise<void> {
    const { nickname } = user_id === everyone._id ? everyone : (chat.users.find(user_id) ?? {})
    const searched = fromTyping ? members.value?.keyword.length : 0
    await input.value?.addCallUser({ user_id, nickname: nickname || '未知用户' }, fromTyping, searched)
  }

  /** The list follows what is typed after the "@". */
  function onInput(event: EditorInput): void {
    if (room.isGroupChat && event.data === '@') {
      members.value?.show({ confirm: setCallAboutUid, filter: (user) => !isCalled(user) })
    }
    members.value?.onChatInput(event)
  }

  async function onLongpressMsgAvatar(_id: ImUserId): Promise<void> {
    if (isCalled({ _id })) return feedback.toast('此用户已经@过')
    if (input.value) input.value.raiseEditor = true
    await nextTick()
    await setCallAboutUid(_id, false)
  }

  async function setAnswerMsg(id: string): Promise<void> {
    const message = conversation.msg.find(id)
    room.answerMsg = message
    await input.value?.focus()
    const isFromOther = message && message.from_uid !== chat.state.currentUser._id
    if (room.isGroupChat && isFromOther && !isCalled({ _id: message.from_uid })) {
      await setCallAboutUid(message.from_uid, false)
    }
  }

  return { onInput, onLongpressMsgAvatar, setAnswerMsg }
}

function calledIn(content: ChatInputContent): readonly ImUserId[] {
  return typeof content === 'string' ? [] : content.aboutUserIds
}
