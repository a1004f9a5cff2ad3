import { isLocalBuild } from '@/settings'
import { phone } from './phone'

/** Hands a number to the phone, which asks before it dials. Fails when the member cancels, where that is told. */
export async function startPhoneCall(number: string): Promise<void> {
  if (isLocalBuild && phone.os) {
    const { promptForCall } = await import('./host/phoneCall')
    return promptForCall(number)
  }
  window.location.href = `tel:${number}`
}
