import { feedback } from '@/services/feedback/feedback'
import { proveApi } from '@/services/profile/proveApi'
import { emit } from '@/shell/events'
import { store } from '@/store'

/** Friends vouch for those who have applied. A member can ask them all the same when this fails. */
export async function applyThroughReferrer(): Promise<void> {
  const { user_id, status } = store.state.certification.detail ?? {}
  if (user_id && Number(status) !== 0) return
  try {
    await feedback.withLoading('', () => proveApi.apply({ cert_type: 1 }))
    emit("userInfo's message is change")
  } catch {
    // The next share tries again.
  }
}
