import type { BusinessUserId } from '@/chat'
import { circleUserApi } from '@/services/people/api'
import { apiPath } from '@/services/request/apiPath'
import { requestClient } from '@/services/request/client'
import { unlessDone } from '@/services/request/lostAnswer'
import { fieldsOf, toNumber, toText } from '@/services/values/fields'
import type { ChatScene } from './scene'

/** What the member may still send to somebody. */
export interface ChatAllowance {
  /** -1 for any number. */
  canSendNum: number
  /**
   * "blocked" by the peer, "need_confirm" or "pending_my_confirm" by the member, "waiting_confirmation" by the peer,
   * "true", or "" for none.
   */
  chatStatus: string
}

/** For whom the server counts messages, and by which rules. */
export interface ChatReceiver {
  receiveUserId: BusinessUserId
  scene: ChatScene
}

/** Somebody waits for each of these before anything is sent. */
const prompt = { timeout: 6000, networkRetry: false }

const receiverOf = (receiver: BusinessUserId, scene: ChatScene) => ({
  recev_user_id: receiver,
  ...(scene && { scene }),
})

/** Whether the member has confirmed the chat with this peer. */
async function hasConfirmed(peer: BusinessUserId): Promise<boolean> {
  const path = apiPath`/user/block/chat/confirm/status/${peer}`
  const { data } = await requestClient.get(path, undefined, prompt)
  return toNumber(fieldsOf(data).is_confirmed) === 1
}

export const chatQuotaApi = {
  quickPhrases: () => requestClient.get('/im/chat/demo', undefined, prompt),
  allowance: (receiver: BusinessUserId, scene: ChatScene) =>
    requestClient.get('/im/chat/num', receiverOf(receiver, scene), prompt),
  /** Counts a message; the answer is what is left. */
  recordChat: (receiver: BusinessUserId, scene: ChatScene) =>
    requestClient.post('/im/record/chat/num', receiverOf(receiver, scene), prompt),
  hasConfirmed,
  confirmChat: (peer: BusinessUserId) =>
    requestClient
      .post('/user/block/chat/confirm', { config_user_id: peer }, prompt)
      .catch((error) => unlessDone(error, () => hasConfirmed(peer))),
  blockChat: (peer: BusinessUserId) =>
    circleUserApi.blockUser({ config_user_id: peer, type: 'chat', value: 2 }),
}

export function parseAllowance({ data }: { data?: unknown }): ChatAllowance {
  const { canSendNum, chatStatus } = fieldsOf(fieldsOf(data).data ?? data)
  const count = Number(toText(canSendNum).trim() || NaN)
  if (!Number.isInteger(count) || count < -1) throw new Error('聊天额度校验失败，请重试')
  return { canSendNum: count, chatStatus: toText(chatStatus) }
}

export async function readAllowance({ receiveUserId, scene }: ChatReceiver): Promise<ChatAllowance> {
  return parseAllowance(await chatQuotaApi.allowance(receiveUserId, scene))
}

export function canSend({ canSendNum, chatStatus }: ChatAllowance): boolean {
  return chatStatus !== 'blocked' && canSendNum !== 0
}
