import { nextTick, onScopeDispose, ref } from 'vue'
import { messageStates, type ChatInputContent, type ImMessage } from '@/chat'
import { getHtmlArray } from '@/components/chat/input/content'
import { uploadVoice } from '@/components/chat/input/uploadToChat'
import { typedSince } from '@/components/chat/typedSince'
import { feedback } from '@/services/feedback/feedback'
import type { SoundMessageBody } from '@/services/im/bodies'
import type { ChatDeadline } from '@/services/im/deadline'
import { buildMessage } from '@/services/im/delivery'
import { sendUploaded } from '@/services/im/files/upload'
import { retryMessage } from '@/services/im/messages'
import { sendWithQuota, type SendOptions } from '@/services/im/sendWithQuota'
import { teenModeRefusal } from '@/services/im/teenMode'
import { whenOnline } from '@/services/waiting'
import { whenComposed } from '@/shell/composition'
import { removeFile } from '@/shell/files'
import type { ChatRoom } from './room'
import type { useChatRules } from './useChatRules'

/** Milliseconds that a message of the list waits for a network, as one in a tunnel. */
const patience = 60_000

interface Sending {
  /** Limits what comes before the message goes out. */
  sendAttempt?: ChatDeadline
  /** The message stands in the list. */
  onShown?: () => void
}

/**
 * The way of every message of the page. What was sent goes on when the page is left, and its failure is told wherever
 * the member is then; only a change of member ends it.
 */
export function useChatSending(room: ChatRoom, rules: ReturnType<typeof useChatRules>, showLast: () => unknown) {
  const { conversation } = room
  const chatInputSubmitting = ref(false)
  const closed = new Promise<void>((resolve) => onScopeDispose(resolve))

  /** For a file that is in the cloud: until the page closes, it is shown from the phone. */
  const forgetFile = (path: string) => void closed.then(() => removeFile(path))

  /** Builds a message of the one type that is given. It is sent too, unless `send` is false. */
  async function beforeSendMsg(
    content: Record<string, unknown>,
    send = true,
    { sendAttempt, onShown }: Sending = {},
  ): Promise<ImMessage | null> {
    sendAttempt?.check()
    const [[type, given]] = Object.entries(content) as [[string, unknown]]
    const body = type === 'text' ? String(given).trim() : given
    if (body === '') {
      feedback.toast('不能发送空消息')
      return null
    }
    const answered = room.answerMsg
    const message = buildMessage(conversation, { type, body, aboutMsgId: answered?._id })

    function add(allowed: ImMessage): ImMessage {
      const stored = conversation.msg.add(allowed)
      if (room.answerMsg === answered) room.answerMsg = undefined
      onShown?.()
      void nextTick(showLast)
      return stored
    }

    if (send && !isSureToPass(sendAttempt)) return sendMsg(message, { sendAttempt, onAllowed: add })
    if (!rules.view.value.businessCanSend) {
      rules.onDisabledInputTap()
      return null
    }
    const shown = add(message)
    return send ? sendMsg(shown) : shown
  }

  /** Between friends and in groups messages stand in the list at once; others wait for the server to allow them. */
  function isSureToPass(sendAttempt?: ChatDeadline): boolean {
    return room.isGroupChat || (!sendAttempt && room.chatRulesVerified && room.canSendNum === -1)
  }

  const sendMsg = (message: ImMessage, options?: SendOptions) =>
    deliver(message, (counting) => sendWithQuota(conversation, message, { ...counting, ...options }))

  async function deliver(
    message: ImMessage,
    send: (options: SendOptions) => Promise<ImMessage>,
  ): Promise<ImMessage | null> {
    const { goodsDraft } = room
    const { teenChatRestricted, isBlocked } = rules.view.value
    try {
      // Only what stands in the list has an id of this kind yet. A tap on one that has failed is answered at once.
      if (message.client_id && message.state === messageStates.sending) await whenOnline(patience)
      if (teenChatRestricted && !isBlocked) throw new Error(teenModeRefusal)
      return await send({ receiveUserId: room.externalUserId || undefined, onAllowance: rules.followAllowance() })
    } catch (error) {
      if (message.state === messageStates.sending) message.state = messageStates.failed
      if (room.isSameMember()) feedback.failure(error, '消息发送失败')
      return null
    } finally {
      const hasArrived = message.state === messageStates.sent || message.state === messageStates.countUnconfirmed
      if (message.type === 'goods-card' && hasArrived && room.goodsDraft === goodsDraft) room.goodsDraft = undefined
    }
  }

  /** Sends what the input holds, and can do so again once that stands in the list and no longer in the input. */
  async function confirmInput(): Promise<void> {
    if (chatInputSubmitting.value) return
    chatInputSubmitting.value = true
    try {
      await new Promise<void>((resolve, reject) => sendInput(resolve).then(resolve, reject))
    } catch (error) {
      feedback.failure(error, '消息发送失败')
    } finally {
      chatInputSubmitting.value = false
    }
  }

  async function sendInput(onTaken: () => void): Promise<void> {
    const content = conversation.chatInputContent
    let taking: Promise<void> | undefined
    const onShown = () => void (taking = takeFromInput(content).then(onTaken))
    if (typeof content === 'string') {
      await beforeSendMsg({ text: content.replaceAll('&nbsp;', ' ') }, true, { onShown })
    } else {
      const { data, uploadImg } = getHtmlArray(content)
      const message = await beforeSendMsg({ 'rich-text': data }, false, { onShown })
      if (message) await sendUploaded(message, () => uploadImg(message.body as typeof data, forgetFile), sendMsg)
    }
    await taking
  }

  /** What was typed since stays. */
  async function takeFromInput(sent: ChatInputContent): Promise<void> {
    if (conversation.chatInputContent !== sent) await whenComposed()
    const content = conversation.chatInputContent
    if (content === sent) conversation.chatInputContent = ''
    else if (typeof content === 'string' && typeof sent === 'string') {
      conversation.chatInputContent = typedSince(sent, content)?.trim() ?? content
    }
  }

  /** The voice stands in the list before its file is in the cloud, so that no lost connection can take it. */
  async function sendSoundMsg(sound: SoundMessageBody): Promise<void> {
    const message = await beforeSendMsg({ sound }, false)
    if (!message) return
    const upload = async () => {
      ;(message.body as SoundMessageBody).url = await uploadVoice(sound.url)
      forgetFile(sound.url)
    }
    await sendUploaded(message, upload, sendMsg)
  }

  /** The message itself shows that it is under way. */
  async function retriesSendMsg(message: ImMessage): Promise<void> {
    if (message.state === messageStates.countUnconfirmed) return feedback.toast('消息已发出，聊天次数未确认')
    await deliver(message, (options) => retryMessage(conversation, message, options))
  }

  function dropReply(): void {
    room.answerMsg = undefined
  }

  return {
    chatInputSubmitting,
    dropReply,
    beforeSendMsg,
    sendMsg,
    sendSoundMsg,
    confirmInput,
    retriesSendMsg,
    forgetFile,
  }
}
