import type { BusinessUserId } from '@/chat'
import { currentMemberId } from '@/services/profile/memberId'
import { noteSession } from '@/services/sessionGeneration'
import { toText } from '@/services/values/fields'

export type { BusinessUserId, ImUserId } from '@/chat'

/** The member for whom a step of the chat is taken. */
export interface NotedMember {
  readonly id: BusinessUserId
  isCurrent(): boolean
  /** Fails once the step is no longer current. */
  check(failure?: string): void
}

/** A step is current as long as nobody signs in or out, and as long as its page says so. */
export function noteMember(isWanted = () => true): NotedMember {
  const isSameSession = noteSession()
  const isCurrent = () => isSameSession() && isWanted()
  return {
    id: toBusinessId(currentMemberId()),
    isCurrent,
    check(failure = '登录账号已切换') {
      if (!isCurrent()) throw new Error(failure)
    },
  }
}

/** An id of the app server, which sends it as a number or as a text. */
export function toBusinessId(id: unknown): BusinessUserId {
  return toText(id) as BusinessUserId
}
