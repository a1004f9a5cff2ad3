import { rewards } from '../world/earning'
import { isProfileComplete, type Member } from '../world/member'
import type { World } from '../world'
import { answer, memberOf, type Backend } from './context'
import { pageOf } from './fields'
import { companyRecord, userRecord } from './records/member'

/** Who came to the app by a member's invitation. */
export function invitationsApi(front: Backend): void {
  front.get('/user/invite/registered/users', (c) => {
    const { keyword = '', data_status } = c.req.query()
    const found = invitedBy(c.var.world, memberOf(c))
      .filter((member) => isProfileComplete(member) === (data_status !== '2'))
      .filter(({ name }) => name.includes(keyword))
    return answer(
      c,
      pageOf(c, found.toReversed(), (member) => ({
        user: { ...userRecord(member), company: companyRecord(member.company) },
        invite_at: member.created_at,
      })),
    )
  })

  /** Guests have no name yet. */
  front.get('/user/invite/wait/register/users', (c) => {
    const { id } = memberOf(c)
    const guests = [...c.var.world.inviters].filter(([, inviter]) => inviter === id)
    return answer(
      c,
      pageOf(c, c.req.query('keyword') ? [] : guests, ([tourist_id]) => ({ tourist_id })),
    )
  })

  front.get('/user/balance/invite/award/stats', (c) => {
    const invite_count = invitedBy(c.var.world, memberOf(c)).length
    return answer(c, {
      invite_count,
      tavlo_val: invite_count * rewards.invitation.tavlo,
      tavlo_money: invite_count * rewards.invitation.coins,
    })
  })
}

const invitedBy = (world: World, { id }: Member) => world.members.where(({ inviter_id }) => inviter_id === id)
