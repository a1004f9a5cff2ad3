import { ref } from 'vue'
import { chat, type ImConversation, type ImMessage } from '@/chat'
import { failureText, feedback } from '@/services/feedback/feedback'
import { imService } from '@/services/im'
import { unlessArrived } from '@/services/im/counting'
import type { Forwarding } from '@/services/im/forwarding'
import type { NewMessage } from '@/services/im/messages'
import { leaveIfOnTop } from '@/services/navigation'
import { nameOf } from '@/services/people/names'
import { topPage } from '@/shell/pages/stack'
import { forwardedMessages } from './forwardedMessages'

const mostChats = 9

function namesOf([first, ...others]: string[]): string {
  const name = nameOf({ name: chat.conversations.loaded.find(({ id }) => id === first)?.title })
  return others.length ? `${name}等${others.length + 1}个聊天` : name
}

/** Sends messages on to the chats that the member picks. */
export function useForwardTargets(forwarding: Forwarding) {
  const messages = forwardedMessages(forwarding)
  const picked = ref<string[]>([])
  const isSending = ref(false)
  /** How many each chat has got: a second try goes on from there. */
  const sent = new Map<string, number>()
  /** The message with which each chat has stopped, where it stands there already. */
  const stopped = new Map<string, ImMessage>()

  function toggle(id: string): void {
    const others = picked.value.filter((other) => other !== id)
    if (others.length < picked.value.length) picked.value = others
    else if (others.length < mostChats) picked.value = [...others, id]
    else feedback.toast(`最多选择${mostChats}个聊天`)
  }

  async function sendTo(id: string): Promise<void> {
    const conversation = await chat.conversations.get({ conversation_id: id })
    for (let next = sent.get(id) ?? 0; next < messages.length; next++) {
      await sendNext(conversation, messages[next]!).catch(unlessArrived)
      stopped.delete(id)
      sent.set(id, next + 1)
    }
  }

  function sendNext(conversation: ImConversation, message: NewMessage): Promise<ImMessage> {
    const { id } = conversation
    const shown = stopped.get(id)
    if (shown) return imService.retryMessage(conversation, shown)
    return imService.sendMessage(conversation, { ...message, onShown: (stored) => stopped.set(id, stored) })
  }

  /** Those who could not be reached stay picked. */
  async function send(): Promise<void> {
    if (isSending.value || !picked.value.length) return
    isSending.value = true
    const page = topPage()
    const ids = [...picked.value]
    const outcomes = await Promise.allSettled(ids.map(sendTo))
    isSending.value = false
    const failure = outcomes.find((outcome) => outcome.status === 'rejected')
    picked.value = ids.filter((_, index) => outcomes[index]!.status === 'rejected')
    if (failure) {
      const reason = failureText(failure.reason, '转发失败，请重试')
      return feedback.toast(ids.length > 1 ? `${namesOf(picked.value)}没有收到：${reason}` : reason)
    }
    feedback.toast('已转发', { icon: 'success' })
    await leaveIfOnTop(page)
  }

  return { picked, isSending, toggle, send }
}
