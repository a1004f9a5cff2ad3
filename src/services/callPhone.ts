import { startPhoneCall } from '@/shell/phoneCall'
import { feedback } from './feedback/feedback'
import { permissionCatalog } from './permissions/catalog'
import { machineText } from './permissions/failures'
import { requestPermission } from './permissions/requests'

/** What cards show in place of a number that its owner hides. */
const hiddenNumber = '用户已隐藏'

/** Calls a number. Refusals and failures end here. */
export async function callPhone(value: string | number | null | undefined): Promise<void> {
  const number = String(value ?? '').trim()
  if (!number) return
  if (number === hiddenNumber) return feedback.toast(hiddenNumber)
  try {
    await requestPermission('phone', permissionCatalog.phone, async () => {})
  } catch {
    return
  }
  await startPhoneCall(number).catch((error) => {
    if (!machineText(error).includes('cancel')) feedback.toast('操作失败')
  })
}
