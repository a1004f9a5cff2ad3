import { noticeOwner } from '@/services/notices/book'
import { userApi, type PushDevice } from '@/services/profile/userApi'
import { noteSession, sharedInSession } from '@/services/sessionGeneration'
import { reportScopedError } from '@/services/tracking/appMonitor'
import { deviceInfo } from '@/shell/device'
import { getPushClientId } from './clientId'

/** The member and the phone that the server knows to belong together. */
let registered = ''
/** As last sent to the server, whether or not it arrived. */
let device: PushDevice | undefined

/** Tells the server on which phone the member gets pushes, once for each pair of them. */
export const registerDevice = sharedInSession(async (): Promise<void> => {
  const memberId = noticeOwner.value
  if (!memberId) return
  const isCurrent = noteSession()
  const cid = await getPushClientId()
  const system = pushSystem()
  const pair = `${memberId}:${cid}`
  if (!isCurrent() || !cid || !system || pair === registered) return
  device = { cid, system }
  try {
    await userApi.updatePushClient(device)
  } catch (error) {
    reportScopedError(error, 'push.register')
    throw error
  }
  if (isCurrent()) registered = pair
})

function pushSystem(): string {
  const { osName, platform } = deviceInfo()
  const name = (osName || platform).toLowerCase()
  if (/harmony|ohos/.test(name)) return 'harmony'
  return ['android', 'ios'].includes(name) ? name : ''
}

export const registeredDevice = (): PushDevice | undefined => device && { ...device }

export function forgetDevice(): void {
  registered = ''
  device = undefined
}
