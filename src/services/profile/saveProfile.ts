import { toText } from '@/services/values/fields'
import { store } from '@/store'
import { profileApi } from './api'
import { currentMemberId } from './memberId'
import { profilePayload, type ProfileEdits } from './payload'
import type { UserProfile } from './userApi'

/** Saves what a form has changed; everything else stays as the profile has it. */
export async function saveProfile(
  edits: ProfileEdits,
  known: UserProfile | null = store.state.user.profile,
): Promise<void> {
  const profile = known ?? (await store.dispatch('user/loadProfile'))
  // A form can outlive the session in which it was opened.
  const isOthers = profile?.id && currentMemberId() && toText(profile.id) !== currentMemberId()
  if (isOthers) throw new Error('登录账号已切换，请重新打开')
  await profileApi.updateProfile(profilePayload(profile ?? {}, edits))
}
