import { shallowRef } from 'vue'
import { activityApi } from '@/services/activities/api'
import { toApplicants, type Applicant } from '@/services/activities/applicants'
import { newestOnly } from '@/services/newestOnly'
import { unlessDone } from '@/services/request/lostAnswer'
import type { Id } from '@/services/values/fields'

interface Participants {
  people: Applicant[]
  /** The viewer arranges the activity. */
  isOwn: boolean
}

/** Who has signed up for an activity. */
export function useParticipants(id: string) {
  const participants = shallowRef<Participants>()
  /** Why there is nothing to show. */
  const error = shallowRef<unknown>()
  const begin = newestOnly()

  async function read(): Promise<Participants> {
    const { data } = await activityApi.detail(id)
    return { people: toApplicants(data?.activityApplyUsers), isOwn: Number(data?.is_own) === 1 }
  }

  /** Those on the screen stay there until the answer comes. */
  async function load(): Promise<void> {
    const isNewest = begin()
    error.value = undefined
    try {
      if (!id) throw new Error('缺少活动参数')
      const answer = await read()
      if (isNewest()) participants.value = answer
    } catch (failure) {
      if (!isNewest()) return
      participants.value = undefined
      error.value = failure
    }
  }

  /** Cancels a guest's sign-up, as only organisers may. */
  async function cancel(apply_id: Id, reason: string): Promise<void> {
    const isCancelled = async () => {
      const { people, isOwn } = await read()
      return isOwn && people.every(({ applyId }) => applyId !== apply_id)
    }
    await activityApi.cancelApply({ apply_id, reason }).catch((error) => unlessDone(error, isCancelled))
  }

  return { participants, error, load, cancel }
}
