import { store } from '@/store'
import { profileApi } from './api'
import { profilePayload, type ProfileEdits } from './payload'
import type { UserProfile } from './userApi'

/** Saves what a form has changed; everything else stays as the profile has it. */
export async function saveProfile(
  edits: ProfileEdits,
  known: UserProfile | null = store.state.user.profile,
): Promise<void> {
  const profile = known ?? (await store.dispatch('user/loadProfile'))
  await profileApi.updateProfile(profilePayload(profile ?? {}, edits))
}
