/*
 * Fills the join requests of one branch in three groups: refused, accepted and waiting. They all
 * go through ask, whose index picks the reason in turn and moves the request 9 hours on per step,
 * starting nine days ago. The branch and its memberships must exist already, as they decide who
 * can be in which group.
 */
import { memberCalled } from '../member'
import type { JoinRequest } from '../joining'
import { membershipIn, ownBranchOf } from '../organization'
import { day, hour, timeText } from '../time'
import type { World } from '../world'

const reasons = [
  '您好，公司刚搬到附近，想认识周围的同行。',
  '朋友介绍来的，听说例会准时散会，很难得。',
  '想找一家靠谱的本地供应商，也愿意给会员报底价。',
  '参加过一次开放日，大家说话很实在，希望正式加入。',
  '我们有一间闲置会议室，可以给分会免费使用。',
]
const refusals = ['请先完善公司资料，再来申请。', '目前同类企业已满，可先申请附近的分会。']

/** More wait for 周嘉宁 than a page holds, and he has decided about some. */
export function seedJoinRequests(world: World): void {
  const branch = ownBranchOf(world, memberCalled(world, 'zhoujianing'))!
  const others = world.members.where(
    (member) => member.name !== '' && member.handle !== 'songyutong' && !membershipIn(world, member, branch),
  )
  const ask = (index: number, answer: Pick<JoinRequest, 'status' | 'audit_desc'>, user_id: number) =>
    world.joinRequests.add({
      organization_id: branch.id,
      user_id,
      desc: reasons[index % reasons.length]!,
      ...answer,
      created_at: timeText(world.now() - 9 * day + index * 9 * hour),
    })
  // These take the first two of the others, so the waiting group starts at the third and nobody is
  // in both.
  refusals.forEach((audit_desc, index) => ask(index, { status: 2, audit_desc }, others[index]!.id))
  const joined = world.memberships.where(({ organization_id, job }) => organization_id === branch.id && !job)
  joined.slice(0, 3).forEach(({ user_id }, index) => ask(index + 2, { status: 1, audit_desc: '' }, user_id))
  // The indexes run up to 19, so the newest request is 216 - 171 = 45 hours old.
  others.slice(2, 17).forEach(({ id }, index) => ask(index + 5, { status: 0, audit_desc: '' }, id))
}
