import { messageStates, type BusinessUserId, type ImConversation, type ImMessage } from '@/chat'
import type { ApiResult } from '@/services/request/client'
import {
  canSend,
  chatQuotaApi,
  parseAllowance,
  readAllowance,
  type ChatAllowance,
  type ChatReceiver,
} from './allowance'
import { confirmPendingChat, sendChatConfirm } from './confirmation'
import { externalUserIdOf } from './identity'
import { chatSceneOf, type ChatScene } from './scene'
import type { SendGuard } from './sendGuard'

export const CHAT_COUNT_UNCONFIRMED = 'CHAT_COUNT_UNCONFIRMED'

/** The peer has the message, but the server has not counted it. */
export class ChatCountError extends Error {
  readonly code = CHAT_COUNT_UNCONFIRMED

  constructor() {
    super('消息已发出，聊天次数未确认')
  }
}

/** For senders to whom it only matters that the peer has the message: another try would send it twice. */
export function unlessArrived(error: unknown): void {
  if (!(error instanceof ChatCountError)) throw error
}

/** The server's part in one message: it allows it first and counts it afterwards. */
export function messageCount(
  conversation: ImConversation,
  message: ImMessage,
  { member, prepare, report }: SendGuard,
  receiveUserId?: BusinessUserId,
) {
  const scene = (message.__chatScene ??= chatSceneOf(member.id, conversation.id)) as ChatScene
  let receiver: ChatReceiver
  let allowance: ChatAllowance

  async function ask(): Promise<void> {
    try {
      receiver = {
        receiveUserId: receiveUserId ?? (await prepare(() => externalUserIdOf(conversation.friend_uid!))),
        scene,
      }
      allowance = await prepare(() => readAllowance(receiver))
    } catch (error) {
      report(null)
      throw error
    }
    report(allowance)
    if (canSend(allowance)) return
    throw new Error(allowance.chatStatus === 'blocked' ? '该用户已将你屏蔽' : '聊天次数已用完')
  }

  async function record(sent: ImMessage): Promise<void> {
    const answer = await count().catch(async () => {
      sent.state = messageStates.countUnconfirmed
      if (member.isCurrent()) report(await readAllowance(receiver).catch(() => null))
      throw new ChatCountError()
    })
    sent.state = messageStates.sent
    if (member.isCurrent()) report(await allowanceAfter(answer))
  }

  async function count(): Promise<ApiResult> {
    member.check()
    return chatQuotaApi.recordChat(receiver.receiveUserId, scene)
  }

  /** What is left, once the peer has been told when it was the member who had to confirm the chat. */
  async function allowanceAfter(answer: ApiResult): Promise<ChatAllowance | null> {
    const left = await allowanceIn(answer)
    if (!left || !member.isCurrent()) return left
    const isConfirmed =
      allowance.chatStatus === 'pending_my_confirm' &&
      left.chatStatus === 'waiting_confirmation' &&
      left.canSendNum === 0
    if (isConfirmed) await sendChatConfirm(conversation).catch(() => {})
    const { canSendNum, chatStatus } = isConfirmed
      ? left
      : await confirmPendingChat(conversation, left, receiver)
    return { canSendNum, chatStatus: chatStatus || allowance.chatStatus }
  }

  /** Some answers can't be read, and some say that nothing is left without saying why. */
  async function allowanceIn(answer: ApiResult): Promise<ChatAllowance | null> {
    const read = () => readAllowance(receiver)
    const left = await parsed(answer).catch(read).catch(() => null)
    return left?.canSendNum === 0 && !left.chatStatus ? read().catch(() => left) : left
  }

  return { ask, record }
}

const parsed = async (answer: ApiResult) => parseAllowance(answer)
