import { earn, rewards } from '../earning'
import { rewardInviter } from '../invitation'
import { rewardVouching } from '../medals'
import type { Member } from '../member'
import { day, timeText } from '../time'
import type { World } from '../world'

const clocks = ['20:46:12', '11:58:40', '17:32:05', '21:10:33', '16:04:51']

/** Gives a member a history of points and coins; those who came earlier have a longer one. */
export function seedEarnings(world: World, member: Member, index: number): void {
  const { certification, created_at } = member
  const referrer = world.members.get(certification?.cert_user_id)
  rewardInviter(world, member, created_at)
  if (referrer) rewardVouching(world, referrer, certification!.approved_at)

  const old = { reason: '旧版积分转入', tavlo: 60 + ((index * 137) % 900), coins: 20 + ((index * 53) % 300) }
  earn(world, member, old, created_at)
  seedActivities(world, member, index)
}

/** Everybody goes out at a pace of their own, and now and then spends some of what that brought. */
function seedActivities(world: World, member: Member, index: number): void {
  const pace = 22 + ((index * 17) % 40)
  const dayAgo = (ago: number) => timeText(world.now() - ago * day).slice(0, 11)
  for (let visit = 1, ago = 1 + (index % 19); ; visit++, ago += pace) {
    const clock = clocks[(visit + index) % clocks.length]!
    if (dayAgo(ago + 3) < member.created_at) return
    earn(world, member, rewards.activity, dayAgo(ago) + clock)
    if (visit % 6 === 2) earn(world, member, voucher, dayAgo(ago - 1) + clock)
    if (visit % 8 === 3) earn(world, member, deduction, dayAgo(ago + 3) + clock)
  }
}

const voucher = { reason: '兑换商城优惠券', tavlo: 0, coins: -10 }
const deduction = { reason: '活动报名抵扣', tavlo: -50, coins: 0 }
