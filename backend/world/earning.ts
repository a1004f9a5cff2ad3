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
  /** For points that come back: when they were taken. Rankings count both, or neither. */
  taken_at?: string
}

/** What points are worth where they pay for a part of a fee. */
export const pointsPerYuan = 10

export type Reward = Pick<Earning, 'reason' | 'tavlo' | 'coins' | 'taken_at'>

export const rewards = {
  invitation: { reason: '邀请好友注册', tavlo: 20, coins: 5 },
  vouching: { reason: '引荐好友通过认证', tavlo: 50, coins: 10 },
  activity: { reason: '参加活动', tavlo: 30, coins: 5 },
} satisfies Record<string, Reward>

/** What brought a member points or coins, and what took them, the newest first. */
export function ledgerOf(world: World, { id }: Member, currency: 'tavlo' | 'coins'): Earning[] {
  return world.earnings
    .where((earning) => earning.member_id === id && earning[currency] !== 0)
    .sort((a, b) => b.created_at.localeCompare(a.created_at) || b.id - a.id)
}

/** What a member has got so far for one kind of thing. */
export function sumOf(world: World, { id }: Member, { reason }: Reward): Pick<Earning, 'tavlo' | 'coins'> {
  const earned = world.earnings.where((earning) => earning.member_id === id && earning.reason === reason)
  const sum = (currency: 'tavlo' | 'coins') => earned.reduce((total, earning) => total + earning[currency], 0)
  return { tavlo: sum('tavlo'), coins: sum('coins') }
}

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
