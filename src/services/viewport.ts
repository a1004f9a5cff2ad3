import {
  appInfo,
  deviceInfo,
  windowInfo,
  type AppInfo,
  type DeviceInfo,
  type WindowInfo,
} from '@/shell/device'
import { pixelsPerUnit } from '@/shell/rpx'

interface NavigationMetrics {
  statusBarHeight: number
  navigationContentHeight: number
  navigationTotalHeight: number
  /** The app has no menu capsule in its bar. */
  capsuleRightSpace: number
  menuButton: Record<string, never>
}

export interface WindowSize {
  windowWidth: number
  windowHeight: number
}

/** Device, app and window in one record; what the phone does not tell is missing. */
export interface ViewportInfo
  extends Partial<DeviceInfo>,
    Partial<AppInfo>,
    Partial<Omit<WindowInfo, keyof WindowSize | 'statusBarHeight'>>,
    NavigationMetrics,
    WindowSize {
  rpxRatio: number
}

declare module '@/shell/events' {
  interface AppEvents {
    /** The window has got another width. */
    'app.viewport.resize': ViewportInfo
  }
}

const navigationContentHeight = 44
const usualWidth = 375

export function getViewportInfo(size: Partial<WindowSize> = {}): ViewportInfo {
  const window = tellOrNothing(windowInfo)
  const windowWidth = size.windowWidth || window.windowWidth || window.screenWidth || 0
  return {
    ...tellOrNothing(deviceInfo),
    ...tellOrNothing(appInfo),
    ...window,
    ...getNavigationMetrics(window),
    windowWidth,
    windowHeight: size.windowHeight || window.windowHeight || window.screenHeight || 0,
    rpxRatio: computeRpxRatio(windowWidth),
  }
}

export function getNavigationMetrics(window: Partial<WindowInfo>): NavigationMetrics {
  const statusBarHeight = window.statusBarHeight || 0
  return {
    statusBarHeight,
    navigationContentHeight,
    navigationTotalHeight: statusBarHeight + navigationContentHeight,
    capsuleRightSpace: 0,
    menuButton: {},
  }
}

/** Pixels for each design unit; an unknown width counts as that of a usual phone. */
export function computeRpxRatio(width: unknown): number {
  return pixelsPerUnit(Number(width) || usualWidth)
}

/** The length of that many design units, for inline styles. */
export function toRpx(units: number): string {
  return `${units}rpx`
}

function tellOrNothing<T>(query: () => T): Partial<T> {
  try {
    return query()
  } catch {
    return {}
  }
}
