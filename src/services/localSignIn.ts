import { takeLaunchParameter } from '@/shell/launch'
import { requestClient } from './request/client'
import { sessionService } from './session'

/** The address "/?as=<member>" of a local build signs a seeded member in, by id, mobile or handle. */
export async function signInFromAddress(): Promise<void> {
  const member = takeLaunchParameter('as')
  if (!member) return
  const answer = await requestClient.post('/local/session', { member }, { skipAuthRefresh: true })
  await sessionService.clear({ reason: 'local-sign-in' })
  await sessionService.completeLogin(answer, 'phone', { loadUser: false })
}
