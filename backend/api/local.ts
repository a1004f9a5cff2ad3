import type { MiddlewareHandler } from 'hono'
import type { ContentfulStatusCode } from 'hono/utils/http-status'
import { Refusal } from '../refusal'
import { review } from '../world/certification'
import type { Demand } from '../world/content'
import { rewardInviter } from '../world/invitation'
import type { Member } from '../world/member'
import { tellCertification } from '../world/news'
import { befriend } from '../world/relation'
import { addChain } from '../world/seed/chain'
import { addCrowd } from '../world/seed/crowd'
import { nextTrouble, type Trouble } from '../world/trouble'
import { signInAnswer } from './auth'
import type { Backend, BackendEnv, Call } from './context'
import { bodyOf, textOf, type Fields } from './fields'

const decisions = new Map<string, Demand['status']>([
  ['approve', 1],
  ['refuse', 2],
])

/** Calls of tests and developers, which no real server has; they need no signature. */
export function localTools(front: Backend): void {
  /** Signs a seeded member in by id, mobile number or handle. */
  front.post('/local/session', async (c) => {
    return signInAnswer(c, memberNamed(c, await bodyOf(c)))
  })

  /** Plays the reviewer of certifications: approves, refuses or disables one, with a reason. */
  front.post('/local/review', async (c) => {
    const body = await bodyOf(c)
    const member = memberNamed(c, body)
    review(c.var.world, member, textOf(body.decision), textOf(body.reason))
    tellCertification(c.var.world, member)
    return c.json(member.certification)
  })

  /** Approves or refuses the demand of this title. */
  front.post('/local/demand', async (c) => {
    const { title, decision } = await bodyOf(c)
    const demand = c.var.world.contents.find((content) => content.title === title)?.businesses
    const status = decisions.get(textOf(decision))
    if (!demand || status === undefined) throw new Refusal(`没有商机“${textOf(title)}”，或不能这样处理`)
    demand.status = status
    return c.json(demand)
  })

  /** Lets a member follow the platform's account in WeChat, or leave it again. */
  front.post('/local/follow', async (c) => {
    const body = await bodyOf(c)
    const member = memberNamed(c, body)
    member.is_wx_oa_bound = body.follows !== false
    return c.json(member.is_wx_oa_bound)
  })

  front.get('/local/tracking', (c) => c.json(c.var.world.tracking))

  /** Fills the city with people, who are friends of a member if one is named. */
  front.post('/local/crowd', async (c) => {
    const { size, member } = await bodyOf(c)
    const crowd = addCrowd(c.var.world, Number(size) || 0)
    const friend = member === undefined ? undefined : memberNamed(c, { member })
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

  /** Makes the next calls of a path wait or answer what the test wants. */
  front.post('/local/fail', async (c) => {
    const { path, times, ...trouble } = await bodyOf(c)
    c.var.world.troubles.push({ ...trouble, path: textOf(path), times: Number(times) || 1 })
    return c.json(c.var.world.troubles)
  })

  front.delete('/local/fail', (c) => {
    c.var.world.troubles.length = 0
    return c.json([])
  })
}

export function memberNamed(c: Call, { member }: Fields): Member {
  const wanted = textOf(member)
  const found = c.var.world.members.find(({ id, mobile, handle }) =>
    [String(id), mobile, handle].includes(wanted),
  )
  if (!found || !wanted) throw new Refusal(`没有会员“${wanted}”`)
  return found
}

const envelopeOf = ({ code, message, data }: Trouble) => ({ code, message, data })

/** Gives calls the trouble that waits for them, in the words of who would have answered. */
export const meetTrouble =
  (answerOf: (trouble: Trouble) => object = envelopeOf): MiddlewareHandler<BackendEnv> =>
  async (c, next) => {
    const trouble = nextTrouble(c.var.world, c.req.path.replace('/front', ''))
    if (!trouble) return next()
    const { delay = 0, status, code, isAfterwards } = trouble
    if (isAfterwards) await next()
    if (delay) await new Promise((resolve) => setTimeout(resolve, delay))
    if (status === undefined && code === undefined) return isAfterwards ? undefined : next()
    const answer = c.json(answerOf(trouble), (status ?? 200) as ContentfulStatusCode)
    if (!isAfterwards) return answer
    c.res = answer
  }
