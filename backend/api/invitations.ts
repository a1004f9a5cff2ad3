import { Refusal } from '../refusal'
import type { World } from '../world'
import { rewards, sumOf, type Reward } from '../world/earning'
import { openInvitation } from '../world/invitation'
import { isFoundBy, isProfileComplete, type Member } from '../world/member'
import { answer, memberOf, sessionOf, type Backend, type Call } from './context'
import { bodyOf, pageOf, textOf } from './fields'
import { referralRecord } from './records/member'

/** Who came to the app by a member's invitation, and what that has brought. */
export function invitationsApi(front: Backend): void {
  /** Members can open an invitation too, but nobody has brought them. */
  front.post('/user/invite/record/scan', async (c) => {
    const { tourist_id, invite_user_id } = await bodyOf(c)
    const inviter = c.var.world.members.get(invite_user_id)
    if (!inviter) throw new Refusal('邀请人不存在')
    if (!sessionOf(c)) openInvitation(c.var.world, textOf(tourist_id), inviter)
    return answer(c)
  })

  front.get('/user/invite/registered/users', (c) => {
    const { keyword = '', data_status } = c.req.query()
    const found = invitedBy(c.var.world, memberOf(c))
      .filter((member) => isProfileComplete(member) === (data_status !== '2') && isFoundBy(member, keyword))
      .sort((one, other) => other.created_at.localeCompare(one.created_at))
    return answer(
      c,
      pageOf(c, found, (member) => ({ ...referralRecord(member), invite_at: member.created_at })),
    )
  })

  /** Guests have no name yet, and are found by the end of their id, by which the app tells them apart. */
  front.get('/user/invite/wait/register/users', (c) => {
    const { id } = memberOf(c)
    const keyword = c.req.query('keyword') ?? ''
    const guests = [...c.var.world.openedInvitations]
      .filter(([guest, { inviter_id }]) => inviter_id === id && `游客${guest.slice(-4)}`.includes(keyword))
      .sort(([, one], [, other]) => other.opened_at.localeCompare(one.opened_at))
    return answer(
      c,
      pageOf(c, guests, ([tourist_id, { opened_at }]) => ({ tourist_id, scan_at: opened_at })),
    )
  })

  front.get('/user/balance/invite/award/stats', (c) =>
    answer(c, {
      invite_count: invitedBy(c.var.world, memberOf(c)).length,
      ...awardsOf(c, rewards.invitation),
    }),
  )

  front.get('/user/balance/auth/award/stats', (c) => answer(c, awardsOf(c, rewards.vouching)))
}

const invitedBy = (world: World, { id }: Member) => world.members.where(({ inviter_id }) => inviter_id === id)

function awardsOf(c: Call, reward: Reward) {
  const { tavlo, coins } = sumOf(c.var.world, memberOf(c), reward)
  return { tavlo_val: tavlo, tavlo_money: coins }
}
