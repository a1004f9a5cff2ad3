import { appSettings } from '@/settings'
import { keyboardState } from './keyboard'
import { isTabRoute, topPage } from './pages/stack'
import { phone } from './phone'
import { pageWidth } from './rpx'
import { readValue, writeValue } from './storage'
import { randomUuid } from './uuid'

export interface DeviceInfo {
  /** Tells this phone from others, for as long as the app's storage lasts. */
  deviceId: string
  osName: string
  platform: string
  system: string
  osVersion: string
  deviceBrand: string
  deviceModel: string
  /** The same once more: both pairs of names are in use. */
  brand: string
  model: string
}

export interface AppInfo {
  appId: string
  appVersion: string
  appVersionCode: number
}

export interface WindowInfo {
  /** Of the part that the app fills. */
  windowWidth: number
  /** What the keyboard and the bars of the current page leave of the window. */
  windowHeight: number
  screenWidth: number
  screenHeight: number
  statusBarHeight: number
  /** What the phone's own controls take of the screen. */
  safeAreaInsets: { bottom: number }
  pixelRatio: number
}

/** Of a phone that `phone.os` names: recent enough for all that the app uses. */
const pretendedVersion = '17'

/** Browsers tell little about a phone: what they hide counts as an ordinary Android phone. */
export function deviceInfo(): DeviceInfo {
  const osName = phone.os ?? (/iPhone|iPad/.test(navigator.userAgent) ? 'ios' : 'Android')
  const version = navigator.userAgent.match(/(?:Android|\bOS) (\d[\d._]*)/)?.[1] ?? ''
  const model = navigator.userAgent.match(/;\s*([^;]+?)\s+Build\//)?.[1] ?? ''
  const [brand = ''] = model.split(' ')
  return {
    deviceId: deviceId(),
    osName,
    platform: osName.toLowerCase(),
    system: osName,
    osVersion: phone.os ? pretendedVersion : version,
    deviceBrand: brand,
    deviceModel: model,
    brand,
    model,
  }
}

const deviceIdKey = 'tv:device-id:v1'
let ownId = ''

function deviceId(): string {
  if (ownId) return ownId
  ownId = randomUuid()
  try {
    const stored = readValue(deviceIdKey)
    if (typeof stored === 'string') ownId = stored
    else writeValue(deviceIdKey, ownId)
  } catch {
    // Without storage the id lasts for this run.
  }
  return ownId
}

export function appInfo(): AppInfo {
  const { id, version, versionCode } = appSettings
  return {
    appId: id,
    appVersion: phone.version ?? version,
    appVersionCode: phone.versionCode ?? versionCode,
  }
}

export function windowInfo(): WindowInfo {
  const page = topPage()
  const statusBarHeight = cssPixels('--status-bar-height')
  const { hidden } = keyboardState()
  const bars =
    (page && isTabRoute(page.route) ? cssPixels('--tab-bar-height') : 0) +
    (page && !page.style.customBar ? statusBarHeight + cssPixels('--page-bar-height') : 0)
  return {
    windowWidth: pageWidth(),
    windowHeight: window.innerHeight - hidden.top - hidden.bottom - bars,
    screenWidth: window.screen.width,
    screenHeight: window.screen.height,
    statusBarHeight,
    safeAreaInsets: { bottom: cssPixels('--safe-bottom') },
    pixelRatio: window.devicePixelRatio,
  }
}

export function onWindowResize(
  listener: (size: Pick<WindowInfo, 'windowWidth' | 'windowHeight'>) => void,
): void {
  window.addEventListener('resize', () => listener(windowInfo()))
}

function cssPixels(variable: string): number {
  return parseFloat(getComputedStyle(document.documentElement).getPropertyValue(variable)) || 0
}
