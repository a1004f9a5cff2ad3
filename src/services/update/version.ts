/*
 * Reads the installed version and puts version details into words for the update dialogs. Codes
 * are checked before use because they can arrive as numbers or text; 0 stands for an unknown one,
 * which callers have to test for.
 */
import type { AppUpdateInfo } from '@/services/config/api'
import { firstPresent, toText } from '@/services/values/fields'
import { appInfo } from '@/shell/device'
import { nativeAppVersion } from '@/shell/host/installer'

export interface AppVersion {
  /** 0 when it is unknown. */
  code: number
  name: string
}

export function isValidVersionCode(value: unknown): value is number | string {
  const isCode = typeof value === 'number' || typeof value === 'string'
  // Accepts 475 and "475"; empty text turns into 0 and fails, as do fractions and negative
  // numbers.
  return isCode && Number.isSafeInteger(Number(value)) && Number(value) > 0
}

export function currentAppVersion(): AppVersion {
  const native = nativeAppVersion()
  const { appVersion, appVersionCode } = appInfo()
  // The native code comes first; the one from the app info is used only when that is not valid.
  const code = [native?.versionCode, appVersionCode].find(isValidVersionCode)
  return { code: Number(code ?? 0), name: (native?.version || appVersion).trim() }
}

/** True when the member can't go on with the installed version. */
export function isForcedUpdate({ updateType, update_type }: AppUpdateInfo): boolean {
  // Compared as text, so that 0 and "0" both leave a choice, while 1 or "2" does not.
  return updateType === 'forcibly' || toText(firstPresent(update_type) ?? 0) !== '0'
}

/** Tells the installed version and the server's, a line each. */
export function versionText(info: AppUpdateInfo | null, { code, name }: AppVersion): string {
  // The leading v is dropped first, so "v6.4.8" with 475 reads V6.4.8（475） and not Vv6.4.8.
  const known = name ? `V${name.replace(/^v/i, '')}${code ? `（${code}）` : ''}` : code || '未知'
  return `当前版本：${known}\n服务端版本号：${firstPresent(info?.version) ?? '未知'}`
}

export function updateTitle(info: AppUpdateInfo | null): string {
  return `发现新版本 ${info?.version_name ?? ''}`.trim()
}

export const defaultNotes = '新版本已发布，请更新后使用。'
