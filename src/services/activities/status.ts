import { firstPresent, fieldsOf, toText, type Id } from '@/services/values/fields'

/** Where the member stands with an activity, whichever record or view model tells of it. */

declare module '@/shell/events' {
  interface AppEvents {
    /** Who takes part in an activity may have changed, or where the member stands with it: both have to be read anew. */
    updateActivity: undefined
  }
}

/** "wait" may sign up, "wait_pay" has to pay; others can do nothing. */
export function activityStatusOf(record: object): string {
  const { status, activity } = fieldsOf(record)
  return toText(status ?? fieldsOf(activity).status)
}

/** The application that the member has under way. */
export function currentApplyIdOf(record: object): Id | undefined {
  const { currentApplyId, activity, currentApply } = fieldsOf(record)
  const fromActivity = fieldsOf(activity).currentApplyId
  return firstPresent(currentApplyId, fromActivity, fieldsOf(currentApply).id) as Id | undefined
}

/** Why the member can't sign up or pay now. */
export function activityActionMessage(record: object): string {
  const isToPay = activityStatusOf(record) === 'wait_pay'
  if (isToPay && currentApplyIdOf(record) === undefined) return '未找到待支付报名记录'
  const { statusText, status_str, activity } = fieldsOf(record)
  const text = toText(firstPresent(statusText, status_str, fieldsOf(activity).statusText))
  return text || (isToPay ? '请完成待支付报名' : '活动暂不可报名')
}
