import {
  activityActionMessage,
  activityStatusOf,
  currentApplyIdOf,
} from '@/services/activities/status'
import { feedback } from '@/services/feedback/feedback'
import { navigation } from '@/services/navigation'
import { noteSession } from '@/services/sessionGeneration'
import { firstPresent, type Fields, type Id } from '@/services/values/fields'

type Activity = Fields<{ id: Id }>

/**
 * What the buttons of an activity's card do; `gate` lets a guest sign in first. What they saw tells neither that they
 * have signed up already nor that the activity is theirs: `applyAnew` looks at it again.
 */
export function useActivityActions(
  gate: (action: () => unknown) => unknown,
  applyAnew: (item: Activity) => unknown = ({ id }) =>
    navigation.push('/pagesContacts/index/activity/activityDetail', { id, isApply: true }),
) {
  /** Signs up or pays, or says why neither is possible. */
  function handleActivityAction(item: Activity): unknown {
    if (firstPresent(item.id) === undefined) return
    const open = nextStep(item)
    if (!open) return feedback.toast(activityActionMessage(item))
    const isSameMember = noteSession()
    return gate(() => (isSameMember() ? open() : applyAnew(item)))
  }

  function handleActivityParticipants({ id }: Activity): unknown {
    if (firstPresent(id) === undefined) return
    return gate(() => navigation.push('/pagesContacts/index/activity/participant', { id }))
  }

  return { handleActivityAction, handleActivityParticipants }
}

function nextStep(item: Activity): (() => Promise<void>) | undefined {
  const status = activityStatusOf(item)
  const applyId = currentApplyIdOf(item)
  if (status === 'wait') {
    return () => navigation.push('/pagesContacts/index/activity/apply', { id: item.id })
  }
  if (status === 'wait_pay' && applyId !== undefined) {
    return () => navigation.push('/pagesContacts/index/activity/pay', { id: applyId, type: 'activity' })
  }
  return undefined
}
