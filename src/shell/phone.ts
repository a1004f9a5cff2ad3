import { reactive } from 'vue'
import { isLocalBuild } from '@/settings'

/**
 * What local builds can pretend about the phone. What is not set comes from the browser. Set in the address
 * before "#" (`/?phone.os=ios&phone.network=none#/…`), kept for the browser session, and changed live with
 * `phone.set({ network: 'none' })` on the console.
 */
export interface PhoneSettings {
  os?: 'Android' | 'ios' | 'harmony'
  network?: 'wifi' | '4g' | 'none'
}

const storageKey = 'phone'
const addressPrefix = 'phone.'

export const phone: PhoneSettings = reactive({})

/** Takes the settings from the address and offers them on the console. */
export function startPhoneSettings(): void {
  if (!isLocalBuild) return
  const given = [...new URLSearchParams(window.location.search)]
    .filter(([name]) => name.startsWith(addressPrefix))
    .map(([name, value]) => [name.slice(addressPrefix.length), value])
  const kept = JSON.parse(sessionStorage.getItem(storageKey) ?? '{}')
  setPhone({ ...kept, ...Object.fromEntries(given) })
  Object.assign(window, { phone: { ...phone, set: setPhone } })
}

/** An empty value gives the setting back to the browser. */
export function setPhone(settings: PhoneSettings): void {
  for (const [name, value] of Object.entries(settings)) {
    Object.assign(phone, { [name]: value === '' ? undefined : value })
  }
  sessionStorage.setItem(storageKey, JSON.stringify(phone))
}
