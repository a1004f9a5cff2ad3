import { earn, rewards } from './earning'
import { isProfileComplete, type Member } from './member'
import { timeText } from './time'
import type { World } from './world'

/** The last invitation that a guest opened. */
export interface OpenedInvitation {
  inviter_id: number
  opened_at: string
}

export function openInvitation(world: World, guest: string, inviter: Member): void {
  world.openedInvitations.set(guest, { inviter_id: inviter.id, opened_at: timeText(world.now()) })
}

/** Whose invitation the guest signs up by. It counts once. */
export function takeInvitation(world: World, guest: string): number | undefined {
  const invitation = world.openedInvitations.get(guest)
  world.openedInvitations.delete(guest)
  return invitation?.inviter_id
}

/** Whoever invited a member is rewarded once the member has told who they are. */
export function rewardInviter(world: World, member: Member, created_at?: string): void {
  const inviter = world.members.get(member.inviter_id)
  if (!inviter || member.has_rewarded_inviter || !isProfileComplete(member)) return
  member.has_rewarded_inviter = true
  earn(world, inviter, rewards.invitation, created_at)
}
