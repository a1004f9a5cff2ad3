import type { AppUpdateInfo } from '@/services/config/api'
import { feedback } from '@/services/feedback/feedback'
import { openExternalLink } from '@/shell/externalLink'
import { packageKind, updateLink } from './link'
import { installPackage, type FailureListener } from './packageInstall'

/** Web pages, and the stores of the phones that the app runs on. */
const openableLink = /^(https?|itms-appss?|market|appmarket|store):/i

const openFailure = '打开更新页面失败'

/** Resolves when the update has begun; what goes wrong later is shown and handed to `onFailure`. */
export async function installAppUpdate(
  info: AppUpdateInfo,
  { onFailure }: { onFailure?: FailureListener } = {},
): Promise<void> {
  const link = updateLink(info)
  if (!link) throw new Error('更新地址尚未配置，请稍后重试')
  if (packageKind(link)) return installPackage(info, onFailure)
  if (!openableLink.test(link)) throw new Error(openFailure)

  openExternalLink(link).catch((error: Error) => {
    feedback.failure(error, openFailure)
    onFailure?.(error)
  })
}

/** For buttons: says why an update could not begin, and answers whether it did. */
export async function beginAppUpdate(
  info: AppUpdateInfo,
  options?: { onFailure?: FailureListener },
): Promise<boolean> {
  try {
    await installAppUpdate(info, options)
    return true
  } catch (error) {
    feedback.failure(error, openFailure)
    return false
  }
}
