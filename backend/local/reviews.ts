/*
 * Lets tests and developers decide on certifications, demands, applications and foundings. Each
 * call finds its record in the caller's world by member, by title or by both, applies the decision
 * with its reason, and answers with the record as it then stands. A member or title that matches
 * nothing is refused instead of ignored.
 */
import type { Backend, Call } from '../api/context'
import { bodyOf, textOf, type Fields } from '../api/fields'
import { Refusal } from '../refusal'
import type { Application } from '../world/application'
import { review } from '../world/certification'
import { decideFounding } from '../world/founding'
import { tellCertification, tellDemand } from '../world/news'
import { reviewApplication } from '../world/signUp'
import { memberNamed } from './members'

/** Each plays the platform's reviewer. */
export function reviewTools(front: Backend): void {
  /** Of a member's certification, which can be disabled too. */
  front.post('/local/review', async (c) => {
    const body = await bodyOf(c)
    const member = memberNamed(c, body)
    // The decision goes on as text instead of through isAccepted, which knows only two outcomes.
    review(c.var.world, member, textOf(body.decision), textOf(body.reason))
    tellCertification(c.var.world, member)
    return c.json(member.certification)
  })

  front.post('/local/demand', async (c) => {
    const body = await bodyOf(c)
    const demand = c.var.world.contents.find(({ title, businesses }) => title === body.title && businesses !== undefined)
    if (!demand?.businesses) throw new Refusal(`没有商机“${textOf(body.title)}”`)
    // On an unknown decision isAccepted throws before the assignment, so the status stays as it
    // was and no news is told.
    demand.businesses.status = isAccepted(body) ? 1 : 2
    tellDemand(c.var.world, demand, textOf(body.reason))
    return c.json(demand.businesses)
  })

  /** Of a member's application to an activity, or of the voucher that pays for it. */
  front.post('/local/application', async (c) => {
    const body = await bodyOf(c)
    const application = applicationNamed(c, memberNamed(c, body).id, textOf(body.title))
    reviewApplication(c.var.world, application, isAccepted(body), textOf(body.reason))
    return c.json(application)
  })

  /** Of founding a branch or chamber. */
  front.post('/local/founding', async (c) => {
    const body = await bodyOf(c)
    // Titles can repeat, so the last match is taken.
    const organization = c.var.world.organizations.where(({ title }) => title === body.title).at(-1)
    if (!organization) throw new Refusal(`没有创建“${textOf(body.title)}”的申请`)
    decideFounding(c.var.world, organization, isAccepted(body), textOf(body.reason))
    return c.json(organization)
  })
}

/**
 * Anything but the two words is refused, so a misspelt or missing decision can't pass for
 * "refuse".
 */
function isAccepted({ decision }: Fields): boolean {
  if (decision !== 'approve' && decision !== 'refuse') throw new Refusal('决定只能是 approve、refuse')
  return decision === 'approve'
}

/**
 * Takes the last match too, for a member with several applications to activities of the same
 * title.
 */
function applicationNamed(c: Call, userId: number, title: string): Application {
  const { applications, contents } = c.var.world
  const found = applications
    .where(({ user_id, content_id }) => user_id === userId && contents.get(content_id)?.title === title)
    .at(-1)
  if (!found) throw new Refusal(`没有对活动“${title}”的报名`)
  return found
}
