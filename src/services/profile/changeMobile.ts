import { isSessionRefusal } from '@/services/request/errors'
import { toText } from '@/services/values/fields'
import { profileApi } from './api'

/**
 * Gives the member another number, which the code proves. Who takes a change for failed that was done would sign in
 * with the old number, and find a new, empty account: so the profile tells, whatever the answer was.
 */
export async function changeMobile(change: { mobile: string; code: string }): Promise<void> {
  try {
    await profileApi.editMobile(change)
  } catch (error) {
    if (isSessionRefusal(error)) throw error
    const { data } = await profileApi.detail().catch((cause) => {
      throw new Error('手机号可能已更换，请稍后在个人资料中确认', { cause })
    })
    if (toText(data?.mobile) !== change.mobile) throw error
  }
}
