import type { ImUserId } from '@/chat'
import { storage } from '@/services/storage'
import { fieldsOf, toNumber, toText, type Fields } from '@/services/values/fields'
import type { ChatRoom } from './room'

/** The rules of a chat as they stood last, so that its page can open without waiting for the server. */
type KeptRules = Pick<
  ChatRoom,
  'externalUserId' | 'businessTitle' | 'chatStatus' | 'canSendNum' | 'isFriend' | 'isConfirmed'
>
interface ChatRulesCacheEntry extends KeptRules {
  scene: string
  updatedAt: number
}

const mostPeers = 100
const chatRulesStorageKey = (member: string) => `im:chat-rules:v1:${member}`

function readChatRulesCache(member: string): Record<string, Fields<ChatRulesCacheEntry>> {
  const stored = member ? storage.get(chatRulesStorageKey(member)) : null
  return Array.isArray(stored) ? {} : (fieldsOf(stored) as Record<string, Fields<ChatRulesCacheEntry>>)
}

/** None for a chat that was last held by other rules. */
export function cachedRules(member: string, peer: ImUserId, scene: string): KeptRules | undefined {
  const entry = readChatRulesCache(member)[peer]
  if (!entry || typeof entry !== 'object' || toText(entry.scene) !== scene) return
  return {
    externalUserId: toText(entry.externalUserId) as KeptRules['externalUserId'],
    businessTitle: toText(entry.businessTitle),
    chatStatus: toText(entry.chatStatus),
    canSendNum: toNumber(entry.canSendNum),
    isFriend: Boolean(entry.isFriend),
    isConfirmed: Boolean(entry.isConfirmed),
  }
}

export function cacheRules(member: string, peer: ImUserId, scene: string, room: KeptRules): void {
  if (!member) return
  const { externalUserId, businessTitle, chatStatus, canSendNum, isFriend, isConfirmed } = room
  const kept = { externalUserId, businessTitle, chatStatus, canSendNum, isFriend, isConfirmed }
  const entries = { ...readChatRulesCache(member), [peer]: { ...kept, scene, updatedAt: Date.now() } }
  const newest = Object.entries(entries)
    .sort(([, one], [, other]) => toNumber(other?.updatedAt) - toNumber(one?.updatedAt))
    .slice(0, mostPeers)
  try {
    storage.set(chatRulesStorageKey(member), Object.fromEntries(newest))
  } catch {
    // A full phone asks the server each time.
  }
}
