import { md5 } from '@noble/hashes/legacy.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'
import { settings } from '@/settings'
import { appInfo, deviceInfo } from '@/shell/device'
import { serverTime } from './serverClock'

/** Value of the "From" header, by which servers tell the app's systems and versions apart. */
export function clientTag(): string {
  const { osName, platform } = deviceInfo()
  return `app,${osName || platform},${appInfo().appVersion}`
}

/** Headers that show that a call comes from the app; the server takes them for a short time only. */
export function signRequest(time = serverTime()): Record<'timestamp' | 'sign', string> {
  const timestamp = String(Math.floor(time / 1000))
  const digest = md5(utf8ToBytes(`timestamp=${timestamp}&key=${settings.signingKey}`))
  return { timestamp, sign: bytesToHex(digest).toUpperCase() }
}
