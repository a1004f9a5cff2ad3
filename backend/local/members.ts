import { signInAnswer } from '../api/auth'
import type { Backend, Call } from '../api/context'
import { bodyOf, textOf, type Fields } from '../api/fields'
import { Refusal } from '../refusal'
import { rewardInviter } from '../world/invitation'
import type { Member } from '../world/member'
import { befriend } from '../world/relation'
import { addChain } from '../world/seed/chain'
import { addCrowd } from '../world/seed/crowd'

export function memberTools(front: Backend): void {
  front.post('/local/session', async (c) => signInAnswer(c, memberNamed(c, await bodyOf(c))))

  /** Lets a member follow the platform's account in WeChat, or leave it again. */
  front.post('/local/follow', async (c) => {
    const body = await bodyOf(c)
    const member = memberNamed(c, body)
    member.is_wx_oa_bound = body.follows !== false
    return c.json(member.is_wx_oa_bound)
  })

  /** Fills the city with people, who are friends of a member if one is named. */
  front.post('/local/crowd', async (c) => {
    const body = await bodyOf(c)
    const crowd = addCrowd(c.var.world, Number(body.size) || 0)
    const friend = body.member === undefined ? undefined : memberNamed(c, body)
    if (friend) for (const one of crowd) befriend(c.var.world, one, friend)
    return c.json(c.var.world.members.all().length)
  })

  /** Lets so many people come to the app through a member. */
  front.post('/local/chain', async (c) => {
    const body = await bodyOf(c)
    const people = addChain(c.var.world, memberNamed(c, body), Number(body.size) || 0)
    for (const person of people) rewardInviter(c.var.world, person)
    return c.json(people.length)
  })
}

/** A member by id, mobile number or handle. */
export function memberNamed(c: Call, { member }: Fields): Member {
  const wanted = textOf(member)
  const found = c.var.world.members.find(({ id, mobile, handle }) =>
    [String(id), mobile, handle].includes(wanted),
  )
  if (!found || !wanted) throw new Refusal(`没有会员“${wanted}”`)
  return found
}
