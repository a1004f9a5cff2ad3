import { takeLaunchParameter } from '@/shell/launch'
import { requestClient } from './request/client'
import { sessionService } from './session'
import { reportScopedError } from './tracking/appMonitor'

/** The address "/?as=<member>" of a local build signs a seeded member in, by id, mobile or handle. */
export async function signInFromAddress(): Promise<void> {
  const member = takeLaunchParameter('as')
  if (!member) return
  try {
    const answer = await requestClient.post('/local/session', { member })
    await sessionService.clear({ reason: 'local-sign-in' })
    await sessionService.completeLogin(answer, 'phone', { loadUser: false })
  } catch (error) {
    reportScopedError(error, 'localSignIn')
  }
}
