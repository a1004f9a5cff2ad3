import { simulation } from './host/simulation'
import { phone } from './phone'

/** Hands a number to the phone, which asks before it dials. Fails when the member cancels, where that is told. */
export async function startPhoneCall(number: string): Promise<void> {
  if (simulation && phone.os) {
    const { promptForCall } = await simulation.phoneCall()
    return promptForCall(number)
  }
  // "#" would end the address; a "+" stays, as phones dial it.
  window.location.href = `tel:${encodeURI(number).replaceAll('#', '%23')}`
}
