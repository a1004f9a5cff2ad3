import type { BusinessUserId } from '@/chat'
import { storage } from '@/services/storage'

/** By which rules the server counts a chat's messages; "" for the ordinary ones. */
export type ChatScene = 'goods_consult' | ''

const chatSceneKey = (member: BusinessUserId, conversationId: string) =>
  `im:chat-scene:${member}:${conversationId}`

export function chatSceneOf(member: BusinessUserId, conversationId: string): ChatScene {
  return storage.get(chatSceneKey(member, conversationId)) === 'goods_consult' ? 'goods_consult' : ''
}

/** Stays for good on this phone. */
export function markGoodsConsult(member: BusinessUserId, conversationId: string): void {
  try {
    storage.set(chatSceneKey(member, conversationId), 'goods_consult')
  } catch {
    // On a full phone the chat opens all the same, by the ordinary rules.
  }
}
