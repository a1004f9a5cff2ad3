import { visitSteps, type VisitStep } from '@/services/card/records'
import { memberCalled, type Member } from '../member'
import { hour, minute } from '../time'
import type { Visit } from '../visit'
import type { World } from '../world'

const [card, shop, goods, post] = visitSteps

/** Who looked at whose card; guests have no name. */
const visits: [owner: string, visitor: string, hoursAgo: number, steps: VisitStep[]][] = [
  ['zhoujianing', 'jianghaoran', 0.6, [card, post, post]],
  ['zhoujianing', '', 2.3, [card, shop]],
  ['zhoujianing', 'kezhiming', 9, [card]],
  ['zhoujianing', 'liangweihao', 27, [card, shop, post]],
  ['zhoujianing', '', 31, [card, post]],
  ['zhoujianing', 'xiamengqi', 49, [card, post]],
  ['zhoujianing', 'abudu', 74, [card]],
  ['zhoujianing', '', 98, [card]],
  ['zhoujianing', 'ouyangqian', 123, [card, shop]],
  ['zhoujianing', 'chenguodong', 146, [card, post]],
  ['zhoujianing', '', 200, [card, shop, post]],
  ['zhoujianing', 'jianghaoran', 290, [card]],
  ['zhoujianing', 'zhengyawen', 410, [card, post]],
  ['liangweihao', 'zhoujianing', 5, [card, shop, goods]],
  ['liangweihao', '', 52, [card, shop, goods, goods]],
]

export function seedVisits(world: World): void {
  visits.toReversed().forEach(([ownerName, visitorName, hoursAgo, steps], index) => {
    const owner = memberCalled(world, ownerName)
    const visitor = visitorName
      ? { visitor_id: memberCalled(world, visitorName).id }
      : { tourist_id: `seed-${index}` }
    const start = world.now() - hoursAgo * hour
    world.visits.add({ owner_id: owner.id, ...visitor, steps: stepsOf(world, owner, steps, start) })
  })
}

function stepsOf(world: World, owner: Member, steps: VisitStep[], start: number): Visit['steps'] {
  const isTheirs = ({ user_id }: { user_id?: number }) => user_id === owner.id
  const [ownGoods, posts] = [world.goods.where(isTheirs), world.contents.where(isTheirs).toReversed()]
  return steps.map((step_type, index) => ({
    step_type,
    time: start + index * minute,
    goods_id: step_type === goods ? ownGoods[index % ownGoods.length]?.id : undefined,
    content_id: step_type === post ? posts[index - 1]?.id : undefined,
  }))
}
