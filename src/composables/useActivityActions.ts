import {
  activityActionMessage,
  activityStatusOf,
  currentApplyIdOf,
} from '@/services/activities/status'
import { feedback } from '@/services/feedback/feedback'
import { navigation } from '@/services/navigation'
import { firstPresent, type Fields, type Id } from '@/services/values/fields'

/** Runs the action for a member, and lets a guest sign in. */
type ActivityGate = (action: () => unknown, reason: 'apply' | 'participants') => unknown

type Activity = Fields<{ id: Id }>

/** What the buttons of an activity's card do. */
export function useActivityActions(gate: ActivityGate) {
  /** Signs up or pays, or says why neither is possible. */
  function handleActivityAction(item: Activity): unknown {
    if (firstPresent(item.id) === undefined) return
    const open = nextStep(item)
    return open ? gate(open, 'apply') : feedback.toast(activityActionMessage(item))
  }

  function handleActivityParticipants({ id }: Activity): unknown {
    if (firstPresent(id) === undefined) return
    return gate(
      () => navigation.push('/pagesContacts/index/activity/participant', { id }),
      'participants',
    )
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
