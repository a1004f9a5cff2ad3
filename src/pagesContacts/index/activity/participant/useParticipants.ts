import { ref, shallowRef } from 'vue'
import { activityApi } from '@/services/activities/api'
import { toApplicants, type Applicant } from '@/services/activities/applicants'
import { failureText } from '@/services/feedback/feedback'
import { newestOnly } from '@/services/sessionGeneration'

interface Participants {
  people: Applicant[]
  /** The viewer arranges the activity. */
  isOwn: boolean
}

/** Who has signed up for an activity. */
export function useParticipants(id: string) {
  const participants = shallowRef<Participants>()
  /** Why there is nothing to show. */
  const error = ref('')
  const begin = newestOnly()

  /** Those on the screen stay there until the answer comes. */
  async function load(): Promise<void> {
    const isNewest = begin()
    error.value = ''
    try {
      if (!id) throw new Error('缺少活动参数')
      const { data } = await activityApi.detail(id)
      if (!isNewest()) return
      participants.value = {
        people: toApplicants(data?.activityApplyUsers),
        isOwn: Number(data?.is_own) === 1,
      }
    } catch (failure) {
      if (!isNewest()) return
      participants.value = undefined
      error.value = failureText(failure, '参与人员加载失败')
    }
  }

  return { participants, error, load }
}
