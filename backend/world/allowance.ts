import { isBlocked } from './block'
import type { Member } from './member'
import { friendshipOf } from './relation'
import type { World } from './world'

/** Who may still write how much to whom. */
export interface ChatAllowance {
  /** -1 for no limit. */
  canSendNum: number
  chatStatus: '' | 'true' | 'blocked' | 'need_confirm' | 'waiting_confirmation' | 'pending_my_confirm'
}

/** How often a member may write to a stranger before both have confirmed the chat. */
const greetings = 3

/** Each scene, such as the consultation about goods, has greetings of its own. */
const countKey = (from: Member, to: Member, scene: string) => `${from.id} ${to.id} ${scene}`

const confirmationKey = (by: Member, other: Member) => `${by.id} ${other.id}`

export const hasConfirmed = ({ confirmedChats }: World, by: Member, other: Member): boolean =>
  confirmedChats.has(confirmationKey(by, other))

export function confirmChat({ confirmedChats }: World, by: Member, other: Member): void {
  confirmedChats.add(confirmationKey(by, other))
}

export function countChat(world: World, from: Member, to: Member, scene: string): void {
  const key = countKey(from, to, scene)
  world.chatCounts.set(key, (world.chatCounts.get(key) ?? 0) + 1)
}

export function allowanceOf(world: World, from: Member, to: Member, scene: string): ChatAllowance {
  const [mine, theirs] = [hasConfirmed(world, from, to), hasConfirmed(world, to, from)]
  const left = greetings - (world.chatCounts.get(countKey(from, to, scene)) ?? 0)
  if (isBlocked(world, to, from, 'chat')) return { canSendNum: 0, chatStatus: 'blocked' }
  if (friendshipOf(world, from, to) || (mine && theirs)) return { canSendNum: -1, chatStatus: 'true' }
  if (theirs) return { canSendNum: 0, chatStatus: 'need_confirm' }
  if (left > 0) return { canSendNum: left, chatStatus: '' }
  return { canSendNum: 0, chatStatus: mine ? 'waiting_confirmation' : 'pending_my_confirm' }
}
