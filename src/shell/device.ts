import { appSettings } from '@/settings'
import { isTabRoute, topPage } from './pages/stack'
import { phone } from './phone'

export interface DeviceInfo {
  osName: string
  platform: string
  system: string
  osVersion: string
  deviceBrand: string
  deviceModel: string
}

export interface AppInfo {
  appId: string
  appVersion: string
  appVersionCode: number
}

export interface WindowInfo {
  windowWidth: number
  /** What the bars of the current page leave of the window. */
  windowHeight: number
  screenWidth: number
  screenHeight: number
  statusBarHeight: number
  pixelRatio: number
}

/** Of a phone that `phone.os` names: recent enough for all that the app uses. */
const pretendedVersion = '17'

/** Browsers tell little about a phone: what they hide counts as an ordinary Android phone. */
export function deviceInfo(): DeviceInfo {
  const osName = phone.os ?? (/iPhone|iPad/.test(navigator.userAgent) ? 'ios' : 'Android')
  const version = navigator.userAgent.match(/(?:Android|\bOS) (\d[\d._]*)/)?.[1] ?? ''
  const brand = navigator.userAgent.match(/;\s*([\w-]+)[^;]*Build\//)?.[1] ?? ''
  return {
    osName,
    platform: osName.toLowerCase(),
    system: osName,
    osVersion: phone.os ? pretendedVersion : version,
    deviceBrand: brand,
    deviceModel: brand,
  }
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
  const bars =
    (page && isTabRoute(page.route) ? cssPixels('--tab-bar-height') : 0) +
    (page && !page.style.customBar ? statusBarHeight + cssPixels('--page-bar-height') : 0)
  return {
    windowWidth: window.innerWidth,
    windowHeight: window.innerHeight - bars,
    screenWidth: window.screen.width,
    screenHeight: window.screen.height,
    statusBarHeight,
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
