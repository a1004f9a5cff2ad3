import { permissionCatalog } from '@/services/permissions/catalog'
import { requestPermission } from '@/services/permissions/requests'
import { isAndroid } from '@/services/permissions/system'
import { deviceInfo } from '@/shell/device'

/** The first Android on which apps save pictures without asking. */
const android10 = 10

/** Before a picture is saved: asks for the storage where the phone guards it, and fails after a refusal. */
export async function ensureLegacyStorageWritePermission(): Promise<void> {
  const version = parseInt(deviceInfo().osVersion) || 0
  if (!isAndroid() || version >= android10) return
  await requestPermission('storage_write', permissionCatalog.storage_write, async () => {})
}
