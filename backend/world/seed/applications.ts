/*
 * Fills one activity with sign-ups, first for the members whom the post names along with a state,
 * then for accepted guests drawn at random until the wanted number is reached. Both groups pass
 * through one helper, which builds the record from member and activity and lays the fields of the
 * state over it. Only an unpaid sign-up gets a second step, which makes it recent and starts the
 * wait for payment.
 */
import { faker } from '@faker-js/faker/locale/zh_CN'
import type { Application } from '../application'
import type { ActivityContent } from '../content'
import { memberCalled, type Member } from '../member'
import { awaitPayment } from '../signUp'
import { timeText } from '../time'
import type { World } from '../world'
import type { Post, Standing } from './posts/post'

/** Signs up only where a post says so, and so meets an activity in every state. */
const whoSeesAll = 'zhoujianing'

/**
 * Spread last over the defaults in apply, so a reason given here replaces the empty one there. The
 * Record type makes a new Standing fail to compile until it has an entry.
 */
const states: Record<Standing, Pick<Application, 'status'> & Partial<Application>> = {
  review: { status: 0 },
  accepted: { status: 1 },
  refused: { status: 2, reason: '本场仅面向餐饮行业会员' },
  cancelled: { status: 3, reason: '超时未支付' },
  payment: { status: 4 },
}

/** Whoever has still to pay has signed up just now, as nobody can wait with it for long. */
export function seedApplications(
  world: World,
  content: ActivityContent,
  { standing = {}, guests }: NonNullable<Post['activity']>,
  members: Member[],
): void {
  const known = Object.entries(standing)
  for (const [handle, state] of known) {
    const member = memberCalled(world, handle)
    const application = apply(world, content, member, state)
    if (state !== 'payment') continue
    application.created_at = timeText(world.now())
    awaitPayment(world, member, application, { title: content.title, pay_price: content.activity.price })
  }
  // Leaves out those named in standing, who would otherwise sign up twice, and the activity's own
  // author.
  const others = members.filter(
    ({ id, handle }) => !(handle in standing) && handle !== whoSeesAll && id !== content.user_id,
  )
  // Named members count towards guests whatever their state: with 30 guests and 4 named, 26 are
  // drawn.
  for (const member of faker.helpers.arrayElements(others, guests - known.length)) {
    apply(world, content, member, 'accepted')
  }
}

/**
 * The group follows from the member's id, not from chance: id 7 with three groups gives 7 % 3 = 1,
 * the second one.
 */
function apply(world: World, content: ActivityContent, member: Member, state: Standing): Application {
  const { name, company } = member
  const groups = content.activity.group.split(',')
  return world.applications.add({
    content_id: content.id,
    user_id: member.id,
    name,
    company_name: company.company_name,
    job: company.job_name,
    group: groups[member.id % groups.length] ?? '',
    tavlo_val: 0,
    reason: '',
    signed_at: '',
    created_at: content.created_at,
    ...states[state],
  })
}
