import { legacyStorageKeys, storage, storageKeys } from './storage'
import { parseDate } from './values/dates'

const version = 1

const abandonedKeys = [
  'IMConfig',
  'sessionlist',
  'chatList',
  'socketList',
  'socket_connect_status',
  'applyFriendList',
  'errMsgList',
  'unreadList',
  'keyboardHeight',
  'userInfo',
  'userProveDetail',
  'routerList',
  'permissionsList',
  'authenticationStatus',
  'sysInfo',
]

/**
 * Brings what earlier versions kept on the phone into today's form, once. It must run before the store
 * reads its session. Where the phone refuses a write, the next launch tries again.
 */
export function migrateStorageV1(): void {
  if (Number(storage.get<{ version?: number }>(storageKeys.migration)?.version) >= version) return
  try {
    const preservedSession = carrySessionOver()
    abandonedKeys.forEach(storage.remove)
    storage.set(storageKeys.migration, {
      version,
      migratedAt: Date.now(),
      preservedSession,
      preservedInviteUserId: storage.has(legacyStorageKeys.inviteUserId),
      preservedTouristId: storage.has(legacyStorageKeys.touristId),
    })
  } catch (error) {
    console.warn('[storage.migration]', error)
  }
}

/** The old keys stay until the session is cleared. */
function carrySessionOver(): boolean {
  const accessToken = storage.get(legacyStorageKeys.token, '')
  if (!accessToken) return false
  const session = {
    accessToken,
    tokenType: storage.get(legacyStorageKeys.tokenType, 'Bearer'),
    expiresAt: parseDate(storage.get(legacyStorageKeys.tokenTime)).getTime() || 0,
    userId: String(storage.get(legacyStorageKeys.userId, '')),
    status: 'restoring',
  }
  storage.set(storageKeys.persistedStore, { ...storage.get(storageKeys.persistedStore, {}), session })
  return true
}
