import { noticeOwner } from '@/services/notices/book'
import { userApi, type PushDevice } from '@/services/profile/userApi'
import { noteSession, sharedInSession } from '@/services/sessionGeneration'
import { reportScopedError } from '@/services/tracking/appMonitor'
import { inTurn } from '@/services/turns'
import { deviceInfo } from '@/shell/device'
import { getPushClientId } from './clientId'

/** The server hears in order who leaves this phone and who comes: a late sign-out would end the next one's pushes. */
export const phoneTurn = 'push.phone'

/** The member and the phone that the server knows to belong together. */
let registered = ''

/** Tells the server on which phone the member gets pushes, once for each pair of them. */
export const registerPhone = sharedInSession(() => inTurn(phoneTurn, register))

async function register(): Promise<void> {
  const memberId = noticeOwner.value
  if (!memberId) return
  const isCurrent = noteSession()
  const phone = await thisPhone()
  const pair = `${memberId}:${phone?.cid}`
  if (!isCurrent() || !phone || pair === registered) return
  try {
    await userApi.updatePushClient(phone)
  } catch (error) {
    reportScopedError(error, 'push.register')
    throw error
  }
  if (isCurrent()) registered = pair
}

/** As the server finds it; nothing for one that gets no pushes. */
export async function thisPhone(): Promise<PushDevice | undefined> {
  const cid = await getPushClientId()
  const system = pushSystem()
  return cid && system ? { cid, system } : undefined
}

function pushSystem(): string {
  const { osName, platform } = deviceInfo()
  const name = (osName || platform).toLowerCase()
  if (/harmony|ohos/.test(name)) return 'harmony'
  return ['android', 'ios'].includes(name) ? name : ''
}

export function forgetRegistration(): void {
  registered = ''
}
