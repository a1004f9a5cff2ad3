import type { Member } from './member'
import { timeText } from './time'
import type { World } from './world'

/** Something that a member got points and coins for, or gave them for; a balance is the sum of these. */
export interface Earning {
  id: number
  member_id: number
  reason: string
  tavlo: number
  coins: number
  created_at: string
}

/** What points are worth where they pay for a part of a fee. */
export const pointsPerYuan = 10

type Reward = Pick<Earning, 'reason' | 'tavlo' | 'coins'>

export const rewards = {
  invitation: { reason: '邀请好友注册', tavlo: 20, coins: 5 },
  vouching: { reason: '引荐好友通过认证', tavlo: 50, coins: 10 },
} satisfies Record<string, Reward>

export function earn(
  world: World,
  member: Member,
  reward: Reward,
  created_at = timeText(world.now()),
): void {
  world.earnings.add({ ...reward, member_id: member.id, created_at })
  member.balance.total_tavlo += reward.tavlo
  member.balance.amount += reward.coins
}
