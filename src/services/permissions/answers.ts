import { storage } from '@/services/storage'
import type { PermissionKey } from './catalog'
import { isAndroid } from './system'

/** How each permission was last answered, kept across runs. */
const storageKey = 'vora_permission_map'
type Answers = Partial<Record<PermissionKey, boolean>>

let isLocationRefused = false

export function rememberedAnswer(key: PermissionKey): boolean | undefined {
  return storage.get<Answers>(storageKey, {})[key]
}

export function rememberAnswer(key: PermissionKey, isAllowed: boolean): void {
  if (key === 'location') isLocationRefused = !isAllowed
  try {
    storage.set(storageKey, { ...storage.get<Answers>(storageKey, {}), [key]: isAllowed })
  } catch {
    // A phone without room for it asks once more next time.
  }
}

/**
 * Whether the app keeps still about the location unless the member asks for it: after a refusal, on Android
 * for the rest of the run, on an iPhone until it is allowed.
 */
export function isLocationSuppressed(): boolean {
  return isAndroid() ? isLocationRefused : rememberedAnswer('location') === false
}
