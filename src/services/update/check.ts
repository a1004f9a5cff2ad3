/*
 * Tells whether the server offers a higher version than the installed one. The server's answer is
 * compared with the app's own version code, unless its link leads to a resource package that the
 * app can install itself. Then the version of the resources counts, which the installer has to
 * supply within a time limit. A version that can't be read or isn't valid raises an error and is
 * never reported as "no update".
 */
import { appConfigApi, type AppUpdateInfo } from '@/services/config/api'
import { withTimeLimit } from '@/services/timeLimit'
import { fieldsOf } from '@/services/values/fields'
import { appInfo } from '@/shell/device'
import { installerService } from '@/shell/host/installer'
import { packageKind, systemName, updateLink } from './link'
import { currentAppVersion, isValidVersionCode, type AppVersion } from './version'

export interface UpdateCheckResult {
  data: AppUpdateInfo | null
  currentVersion: AppVersion
  available: boolean
}

const longestRead = 3000

/** Asks the server whether there is a newer version than the one on the phone. */
export async function checkAppUpdate(): Promise<UpdateCheckResult> {
  const appVersion = currentAppVersion()
  if (!appVersion.code) throw new Error('无法读取当前版本，请稍后重试')

  const { data } = await appConfigApi.appLink(systemName())
  // An answer without fields means there is no update; one with fields must carry a valid version,
  // or the check fails.
  const hasUpdate = Object.keys(fieldsOf(data)).length > 0
  if (!data || !hasUpdate) return { data: null, currentVersion: appVersion, available: false }
  if (!isValidVersionCode(data.version)) throw new Error('更新版本信息异常，请稍后重试')

  const isForResources = packageKind(updateLink(data)) === 'resources'
  const currentVersion = isForResources ? await resourceVersion() : appVersion
  // With 480 on the server and 475 installed this is true; equal codes give false.
  return { data, currentVersion, available: Number(data.version) > currentVersion.code }
}

/** The app's own pages can have been renewed since the app was installed. */
async function resourceVersion(): Promise<AppVersion> {
  const { version, versionCode } = await withTimeLimit(
    readResourceVersion(),
    longestRead,
    () => new Error('读取应用资源版本超时，请稍后重试'),
  )
  if (!isValidVersionCode(versionCode)) throw unreadable()
  return { code: Number(versionCode), name: version || appInfo().appVersion }
}

async function readResourceVersion() {
  try {
    return await (await installerService()).resourceVersion()
  } catch (cause) {
    throw unreadable(cause)
  }
}

function unreadable(cause?: unknown): Error {
  return new Error('无法读取应用资源版本，请稍后重试', { cause })
}
