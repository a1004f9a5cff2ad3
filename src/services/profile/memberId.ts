import { toText } from '@/services/values/fields'
import { store } from '@/store'

/** The signed-in member's id as text; empty for a guest. Some sign-ins leave it to the records that follow. */
export function currentMemberId(): string {
  const { session, user } = store.state
  return toText(session.userId || user.profile?.id || user.center?.id)
}
