import { Refusal } from '../refusal'
import { isAhead, isOffline, isOver, isPast } from './activity'
import type { ActivityContent, Content } from './content'
import { earn, rewards } from './earning'
import type { Member } from './member'
import { timeText } from './time'
import type { World } from './world'

/** What somebody says of themselves when they sign up for an activity. */
export interface SignUpForm {
  name: string
  company_name: string
  job: string
  group: string
}

export interface Application extends SignUpForm {
  id: number
  content_id: number
  user_id: number
  /** Points that paid for a part of the fee. */
  tavlo_val: number
  /** 0 under review, 1 accepted, 2 turned down, 3 cancelled, 4 waits for payment. */
  status: 0 | 1 | 2 | 3 | 4
  /** Why it was turned down or cancelled. */
  reason: string
  /** When its member came to the activity. */
  signed_at: string
  /** None for what is free. */
  order_id?: number
  created_at: string
}

/** An application that holds one of the places. */
type StandingApplication = Application & { status: 0 | 1 | 4 }

export const isStanding = (application: Application): application is StandingApplication =>
  application.status !== 2 && application.status !== 3

export const applicationsTo = (world: World, { id }: Content): StandingApplication[] =>
  world.applications.where(({ content_id }) => content_id === id).filter(isStanding)

const statusOfApplicant = {
  0: { status: 'audit', status_str: '审核中' },
  1: { status: 'finish', status_str: '已报名' },
  4: { status: 'wait_pay', status_str: '待支付' },
}

const underPaymentReview = { status: 'audit', status_str: '支付审核中' }

/** Whoever has sent the proof of a transfer is not asked to pay again. */
function standingOf(world: World, { status, order_id }: StandingApplication) {
  const isInReview = world.orders.get(order_id)?.pay_status === 'pay_wait_audit'
  return isInReview ? underPaymentReview : statusOfApplicant[status]
}

const closed = (status_str: string) => ({ status: 'end', status_str })

interface ActivityStatus {
  status: string
  status_str: string
  currentApply?: Pick<Application, 'id'>
}

/** Where somebody stands with an activity, and what the button for it says. */
export function activityStatus(
  world: World,
  viewer: Member | undefined,
  content: ActivityContent,
): ActivityStatus {
  const { activity } = content
  const applications = applicationsTo(world, content)
  const own = applications.find(({ user_id }) => user_id === viewer?.id)
  if (isOver(world, activity)) return closed('已结束')
  if (viewer && content.user_id === viewer.id) return { status: 'finish', status_str: '我发起的' }
  if (own) return { ...standingOf(world, own), currentApply: { id: own.id } }
  if (isOffline(activity)) return closed('活动已下线')
  if (isPast(world, activity.apply_end_at)) return closed('报名截止')
  if (applications.length >= (Number(activity.number) || Infinity)) return closed('名额已满')
  return { status: 'wait', status_str: '立即报名' }
}

const refusalsAtTheDoor = { 0: '您的报名正在审核中', 4: '请先完成支付' }

/** Notes that somebody has come; answers what they read. */
export function checkIn(world: World, member: Member, content: ActivityContent): string {
  const own = applicationsTo(world, content).find(({ user_id }) => user_id === member.id)
  if (!own) throw new Refusal('您还没有报名该活动')
  if (own.status !== 1) throw new Refusal(refusalsAtTheDoor[own.status])
  if (own.signed_at) return `您已在${own.signed_at.slice(5, 16)}签到`
  if (isAhead(world, content.activity)) throw new Refusal('活动当天才能签到')
  if (isOver(world, content.activity)) throw new Refusal('活动已结束')
  own.signed_at = timeText(world.now())
  earn(world, member, rewards.activity)
  return '签到成功'
}
