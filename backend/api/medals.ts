import type { Achievement, Prize } from '@/services/medals/records'
import { Refusal } from '../refusal'
import { medals, medalsOf, missingFor, prizesOf, type Medal } from '../world/medals'
import type { Member } from '../world/member'
import { memberMeant } from './cards'
import { answer, memberOf, viewerOf, type Backend, type Call } from './context'
import { pageOf } from './fields'

/** Medals for vouching for others, and the prizes that come with them. */
export function medalsApi(front: Backend): void {
  front.get('/achievement/list', (c) => {
    const show = recordsFor(c, memberMeant(c))
    return answer(c, pageOf(c, medals, show))
  })

  front.get('/achievement/my/list', (c) => {
    const member = memberMeant(c) ?? memberOf(c)
    const won = medalsOf(c.var.world, member).toReversed()
    return answer(c, pageOf(c, won, recordsFor(c, member)))
  })

  front.get('/achievement/detail', (c) => {
    const medal = medals.find(({ id }) => id === Number(c.req.query('id')))
    if (!medal) throw new Refusal('该勋章不存在')
    return answer(c, recordsFor(c, viewerOf(c))(medal))
  })

  front.get('/achievement/my/equity', (c) => {
    const { world } = c.var
    const show = ({ name, picture, isHandedOver }: ReturnType<typeof prizesOf>[number]): Prize => ({
      name,
      icon: world.pictureUrl(picture),
      status: isHandedOver ? 1 : 0,
    })
    return answer(c, pageOf(c, prizesOf(world, memberOf(c)), show))
  })
}

/** Shows medals with what the member has of them. */
function recordsFor(c: Call, member: Member | undefined): (medal: Medal) => Achievement {
  const { world } = c.var
  const won = member ? medalsOf(world, member) : []
  return (medal) => {
    const { id, name, people, prizes, picture, wall, color } = medal
    const wonAt = won.find((other) => other.id === id)?.won_at
    return {
      id,
      name,
      icon: world.pictureUrl(picture),
      description: `让信任在伙伴间传递，引荐${people}位企业家`,
      bg_img: world.pictureUrl(wall),
      font_color_list: color,
      // Lists show the highest value first.
      type_value: medals.length - id,
      difference_value: missingFor(world, member, medal),
      equities: prizes.map((prize, index) => ({
        id: id * 10 + index,
        equity: { name: prize.name, icon: world.pictureUrl(prize.picture) },
      })),
      ...(wonAt && { userAchievement: { created_at: wonAt } }),
    }
  }
}
