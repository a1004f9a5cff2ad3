import type { ActivityApplication } from '@/services/activities/records'
import { Refusal } from '../refusal'
import type { World } from '../world'
import { checkIn, type Application } from '../world/application'
import { isActivity } from '../world/content'
import { cancelSignUp, chargeFor, signUp } from '../world/signUp'
import { activityNamed, ownActivity } from './activities'
import { answer, memberOf, type Backend } from './context'
import { isInRegion } from './feed'
import { bodyOf, pageOf, textOf } from './fields'
import { checkWriter } from './posts'

/** Taking part in activities. */
export function applicationsApi(front: Backend): void {
  listCalls(front)
  signUpCalls(front)

  front.post('/activity/apply/cancel', async (c) => {
    const body = await bodyOf(c)
    const application = c.var.world.applications.get(body.apply_id)
    const reason = textOf(body.reason)
    if (!application) throw new Refusal('报名记录不存在')
    ownActivity(c, application.content_id)
    if (!reason) throw new Refusal('请输入取消理由')
    cancelSignUp(c.var.world, application, reason)
    return answer(c, null, '取消报名成功')
  })

  front.post('/activity/apply/share/sign', async (c) => {
    const member = memberOf(c)
    const activity = activityNamed(c, (await bodyOf(c)).content_id)
    return answer(c, null, checkIn(c.var.world, member, activity))
  })
}

function listCalls(front: Backend): void {
  front.get('/activity/apply/list', (c) => {
    const { world } = c.var
    const member = memberOf(c)
    const query = c.req.query()
    const { status, title = '', data_type } = query
    const own = world.applications
      .where((application) => {
        const content = world.contents.get(application.content_id)
        return (
          application.user_id === member.id &&
          content !== undefined &&
          (!status || application.status === Number(status)) &&
          (!data_type || content.data_type === data_type) &&
          content.title.includes(title) &&
          isInRegion(content, query)
        )
      })
      .toReversed()
    return answer(
      c,
      pageOf(c, own, (application) => applicationRecord(world, application)),
    )
  })

  front.get('/activity/apply/detail/:id', (c) => {
    const member = memberOf(c)
    const application = c.var.world.applications.get(c.req.param('id'))
    if (application?.user_id !== member.id) throw new Refusal('报名记录不存在')
    return answer(c, applicationRecord(c.var.world, application))
  })
}

function applicationRecord(world: World, application: Application): ActivityApplication {
  const { id, status, content_id, created_at, order_id } = application
  const content = world.contents.get(content_id)
  const order = world.orders.get(order_id)
  if (!content || !isActivity(content)) return { id, status, content_id }
  const { title, desc, cover, data_type, activity, locations } = content
  return {
    id,
    status,
    content_id,
    created_at,
    title,
    desc,
    cover,
    locations,
    activity: { ...activity, content_id },
    content: { id: content_id, data_type, title, content: content.content, cover },
    pay_price: order?.pay_price ?? '0.00',
    order: order && { id: order.id, pay_price: order.pay_price, pay_status: order.pay_status },
  }
}

function signUpCalls(front: Backend): void {
  /** What the activity costs with so many points. */
  front.post('/activity/apply/charge', async (c) => {
    const member = memberOf(c)
    const { content_id, tavlo_val } = await bodyOf(c)
    const { activity } = activityNamed(c, content_id)
    return answer(c, chargeFor(member, activity, Number(tavlo_val)))
  })

  front.post('/activity/apply/add', async (c) => {
    const member = memberOf(c)
    const body = await bodyOf(c)
    const form = {
      name: textOf(body.name),
      company_name: textOf(body.company_name),
      job: textOf(body.job),
      group: textOf(body.group),
    }
    const activity = activityNamed(c, body.content_id)
    checkWriter(c, activity)
    const { id } = signUp(c.var.world, member, activity, form, Number(body.tavlo_val))
    return answer(c, { id }, '报名成功')
  })
}
