import { saveChanges } from '@/services/request/saveChanges'
import { toText } from '@/services/values/fields'
import { profileApi } from './api'
import { profilePayload, sentFields, type ProfilePayload } from './fields'
import type { UserProfile } from './userApi'

/** Saves what a form has changed of a profile; everything else stays as the server has it. */
export async function saveProfile(changes: ProfilePayload, { id }: UserProfile): Promise<void> {
  async function read(): Promise<ProfilePayload> {
    const { data } = await profileApi.detail()
    // A form can outlive the session in which it was opened.
    if (id && data?.id && toText(data.id) !== toText(id)) throw new Error('登录账号已切换，请重新打开')
    return profilePayload(data ?? {})
  }
  const send = (profile: ProfilePayload) => profileApi.updateProfile(sentFields(profile))
  await saveChanges({ key: 'profile', read, send }, () => changes)
}
