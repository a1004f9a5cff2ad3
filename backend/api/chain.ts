import { Refusal } from '../refusal'
import type { World } from '../world'
import { isKeptAway, isShownIn } from '../world/block'
import {
  chainOf,
  countRelations,
  nextInChain,
  peopleAround,
  type ChainBranch,
  type Degree,
} from '../world/chain'
import { isCertified, type Member } from '../world/member'
import { friendshipOf } from '../world/relation'
import { answer, memberOf, reachableMember, viewerOf, type Backend } from './context'
import { bodyOf, pageOf } from './fields'
import { badgesOf, companyRecord, userRecord } from './records/member'

/** Who came to the app through whom. */
export function chainApi(front: Backend): void {
  for (const degree of ['first', 'second', 'third'] satisfies Degree[]) {
    front.get(`/link/list/${degree}/:id`, (c) => {
      const { world } = c.var
      const viewer = viewerOf(c)
      const owner = reachableMember(c, c.req.param('id'))
      const people = isOpenTo(viewer, owner) ? peopleAround(world, owner, degree) : []
      // With those of the second degree, nobody has anything to undo.
      const shown = people.filter((person) =>
        degree === 'second' ? !isKeptAway(world, person, viewer) : isShownIn(world, owner.id, person, viewer),
      )
      return answer(
        c,
        pageOf(c, shown, (member) => chainRecord(world, viewer, member)),
      )
    })
  }

  front.get('/link/check/number/:id', (c) =>
    answer(c, countRelations(chainOf(c.var.world, reachableMember(c, c.req.param('id')), viewerOf(c)))),
  )

  front.get('/link/relationlist', (c) => {
    const owner = reachableMember(c, c.req.query('user_id'))
    const viewer = viewerOf(c)
    return answer(c, isOpenTo(viewer, owner) ? [branchRecord(chainOf(c.var.world, owner, viewer))] : [])
  })

  front.get('/link/one/list/:id', (c) => {
    const { world } = c.var
    const viewer = viewerOf(c)
    const member = reachableMember(c, c.req.param('id'))
    if (!isOpenTo(viewer, member)) return answer(c, [])
    const child = pageOf(c, nextInChain(world, member, viewer), nodeRecord)
    return answer(c, [{ ...nodeRecord(member), child }])
  })

  front.post('/link/change/open', async (c) => {
    const member = memberOf(c)
    const { id, is_link } = await bodyOf(c)
    if (Number(id) !== member.id) throw new Refusal('只能设置自己的人脉链路')
    member.is_link = Number(is_link) === 1 ? 1 : 0
    return answer(c, null, '设置成功')
  })
}

const isOpenTo = (viewer: Member | undefined, owner: Member) =>
  owner.is_link === 1 || owner.id === viewer?.id

function chainRecord(world: World, viewer: Member | undefined, member: Member) {
  const { id, name, icon, company } = member
  return {
    id,
    user_id: id,
    name,
    icon,
    user: userRecord(member),
    company: companyRecord(company),
    auth_info: { status: isCertified(member) ? 2 : 0 },
    user_achievement: badgesOf(member).user_achievement,
    is_friends: offerOf(world, viewer, member),
  }
}

/** 1 offers to become friends, 0 to chat with somebody who is a friend already. */
function offerOf(world: World, viewer: Member | undefined, member: Member): 0 | 1 | null {
  if (!viewer || viewer.id === member.id) return null
  return friendshipOf(world, viewer, member) ? 0 : 1
}

const nodeRecord = ({ id, name, icon }: Member) => ({ id, name, icon })

const branchRecord = ({ member, branches }: ChainBranch): object => ({
  ...nodeRecord(member),
  child: branches.map(branchRecord),
})
