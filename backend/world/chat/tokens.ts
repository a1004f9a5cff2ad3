import { randomUUID } from 'node:crypto'
import type { ImUserId } from '@/chat/protocol'
import { day } from '../time'
import type { World } from '../world'

export interface ChatToken {
  token: string
  user: ImUserId
  expires_at: number
}

const lifetime = day

export function openToken({ chat, now }: World, user: ImUserId): ChatToken {
  const opened = { token: randomUUID(), user, expires_at: now() + lifetime }
  chat.tokens.set(opened.token, opened)
  return opened
}

/** Whose token this is, as long as it holds. */
export function holderOf({ chat, now }: World, token: string): ImUserId | undefined {
  const held = chat.tokens.get(token)
  return held && held.expires_at > now() ? held.user : undefined
}
