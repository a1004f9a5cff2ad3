import { reactive } from 'vue'
import { isLocalBuild } from '@/settings'
import { readSessionValue, writeSessionValue } from './sessionValues'

/**
 * What local builds can pretend about the phone. What is not set comes from the browser. Set in the address
 * before "#" (`/?phone.os=ios&phone.network=none#/…`), kept for the browser session, and changed live with
 * `phone.set({ network: 'none' })` on the console.
 */
const readers = {
  os: choice('Android', 'ios', 'harmony'),
  network: choice('wifi', '4g', 'none'),
  wechat: choice('installed', 'missing'),
  sim: choice('inserted', 'missing'),

  /** What the app is installed as. */
  version: (text: string) => text || undefined,
  versionCode: (text: string) => Number(text) || undefined,

  /** "latitude,longitude", or "browser" for the real one. */
  position: (text: string) => (text === 'browser' ? text : point(text)),
  locationServices: choice('on', 'off'),

  /** What is heard in a recording, whatever was said; "none" is silence. */
  speech: (text: string) => text || undefined,

  camera: permission(),
  microphone: permission(),
  location: permission(),
  album: permission(),
  storage: permission(),
  calls: permission(),
}

export type PhoneSettings = { [K in keyof typeof readers]?: ReturnType<(typeof readers)[K]> }

const storageKey = 'phone'
const addressPrefix = 'phone.'

export const phone: PhoneSettings = reactive({})

/** Takes the settings from the address and offers them on the console. */
export function startPhoneSettings(): void {
  if (!isLocalBuild) return
  const kept = JSON.parse(readSessionValue(storageKey) ?? '{}')
  setPhone({ ...kept, ...settingsIn(window.location.search) })
  Object.assign(window, { phone: { set: setPhone } })
}

/** A value of undefined gives the setting back to the browser. Answers all that is pretended now. */
export function setPhone(settings: PhoneSettings): PhoneSettings {
  Object.assign(phone, settings)
  writeSessionValue(storageKey, JSON.stringify(phone))
  // Recordings are listened to by the local server.
  document.cookie = `speech=${encodeURIComponent(phone.speech ?? '')}`
  return { ...phone }
}

function settingsIn(search: string): PhoneSettings {
  const given = [...new URLSearchParams(search)].flatMap(([name, value]) => {
    const setting = name.startsWith(addressPrefix) ? name.slice(addressPrefix.length) : ''
    return isSetting(setting) ? [[setting, readers[setting](value)]] : []
  })
  return Object.fromEntries(given)
}

function isSetting(name: string): name is keyof PhoneSettings {
  return Object.hasOwn(readers, name)
}

/** Anything else, an empty text for one, leaves the setting to the browser. */
function choice<const T extends string>(...values: T[]) {
  return (text: string): T | undefined => values.find((value) => value === text)
}

/** "refused" can be asked again, "blocked" only be changed in the phone's settings. */
function permission() {
  return choice('granted', 'refused', 'blocked')
}

function point(text: string): { latitude: number; longitude: number } | undefined {
  const [latitude = NaN, longitude = NaN] = text.split(',').map(Number)
  return Number.isFinite(latitude + longitude) ? { latitude, longitude } : undefined
}
