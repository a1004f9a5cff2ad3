import type { Content } from './content'
import type { Member } from './member'
import { timeText } from './time'
import type { World } from './world'

/** What an activity has besides the fields of a post. */
export interface Activity {
  begin_at: string
  end_at: string
  apply_end_at: string
  /** How many can take part. */
  number: string
  price: string
  /** 1 free, 2 everybody pays a share, 3 at the price. */
  data_type: 1 | 2 | 3
  /** Whose it is: 1 the platform's, 2 a tribe's, 3 a member's. */
  type: 1 | 2 | 3
  /** What those who sign up can choose from, joined by commas. */
  group: string
  /** "1" for all members, "2" for certified ones. */
  apply_user_type: string
  is_show: number
}

/** Somebody's place in an activity. */
export interface Application {
  id: number
  content_id: number
  user_id: number
  /** 0 under review, 1 passed, 4 not paid yet. */
  status: 0 | 1 | 4
}

export const applicationsTo = (world: World, { id }: Content): Application[] =>
  world.applications.where(({ content_id }) => content_id === id)

const statusOfApplicant = {
  0: { status: 'audit', status_str: '审核中' },
  1: { status: 'finish', status_str: '已报名' },
  4: { status: 'wait_pay', status_str: '待支付' },
}

const closed = (status_str: string) => ({ status: 'end', status_str })

/** Where somebody stands with an activity, and what the button for it says. */
export function activityStatus(
  world: World,
  activity: Activity,
  applications: Application[],
  viewer: Member | undefined,
) {
  const now = timeText(world.now())
  /** A date without a time lasts until the day is over. */
  const isPast = (time: string) => time !== '' && time < now.slice(0, time.length)
  const own = applications.find(({ user_id }) => user_id === viewer?.id)
  if (isPast(activity.end_at)) return closed('已结束')
  if (own) return { ...statusOfApplicant[own.status], currentApply: { id: own.id } }
  if (isPast(activity.apply_end_at)) return closed('报名截止')
  if (applications.length >= (Number(activity.number) || Infinity)) return closed('名额已满')
  return { status: 'wait', status_str: '立即报名' }
}
