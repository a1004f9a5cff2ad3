import { feedback } from '@/services/feedback/feedback'
import { handlePermissionFailure, machineText } from '@/services/permissions/failures'
import { requestCameraPermission } from '@/services/permissions/requests'
import { sharedInSession } from '@/services/sessionGeneration'
import { scanQrCode } from '@/shell/scanner/scan'
import { openQrAction } from './openQrAction'

/** Scans a code and opens the page that it asks for. Whatever keeps it from that, the member has been told. */
export const scanAndRouteQrCode = sharedInSession(async (): Promise<'ok'> => {
  await requestCameraPermission()
  await openQrAction(await scan())
  return 'ok'
})

async function scan(): Promise<string> {
  try {
    return await scanQrCode()
  } catch (error) {
    const isExplained = machineText(error).includes('cancel') || handlePermissionFailure(error, 'camera')
    if (!isExplained) feedback.toast('扫码失败，请重试', { duration: 2000 })
    throw error
  }
}
