import { feedback } from '@/services/feedback/feedback'
import { proveApi } from '@/services/profile/proveApi'
import { emit } from '@/shell/events'
import { store } from '@/store'

/**
 * Friends vouch for those who have applied, which who was refused does anew. A member can ask them all the same when
 * this fails.
 */
export async function applyThroughReferrer(): Promise<void> {
  const { user_id, status } = store.state.certification.detail ?? {}
  if (user_id && ![0, 3].includes(Number(status))) return
  try {
    await feedback.withLoading('', () => proveApi.apply({ cert_type: 1 }))
    emit("userInfo's message is change")
  } catch {
    // The next share tries again.
  }
}
