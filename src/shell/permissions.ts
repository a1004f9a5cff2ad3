import { askBrowser, browserState } from './browserPermissions'
import { ShellError } from './errors'
import { emit } from './events'
import { simulation } from './host/simulation'
import { phone, type PhoneSettings } from './phone'

declare module '@/shell/events' {
  interface AppEvents {
    /** The system's prompt for these permissions opens. */
    'permissions.asking': string[]
    /** It is answered. */
    'permissions.asked': string[]
  }
}

/** What the phone guards. */
export type Permission = 'camera' | 'microphone' | 'location' | 'album' | 'storage' | 'calls'

/** A "refused" one can be asked for again, a "blocked" one only be granted in the phone's settings. */
export type PermissionState = 'undecided' | NonNullable<PhoneSettings[Permission]>

const androidPermissions: Readonly<Record<string, Permission>> = {
  'android.permission.CAMERA': 'camera',
  'android.permission.RECORD_AUDIO': 'microphone',
  'android.permission.ACCESS_COARSE_LOCATION': 'location',
  'android.permission.ACCESS_FINE_LOCATION': 'location',
  'android.permission.READ_MEDIA_IMAGES': 'album',
  'android.permission.WRITE_EXTERNAL_STORAGE': 'storage',
  'android.permission.CALL_PHONE': 'calls',
}

/** What the member decided so far about a permission by its Android name. Fails where nobody can tell. */
export async function permissionState(name: string): Promise<PermissionState> {
  const permission = androidPermissions[name]
  return permission ? stateOf(permission) : 'granted'
}

/** What an iPhone knows without looking it up. */
export function authorizationStatus(permission: Permission): PermissionState {
  return phone[permission] ?? 'undecided'
}

/** Has the system ask for what it may still ask for; the answers stand in the order of the names. */
export async function askForPermissions(names: string[]): Promise<PermissionState[]> {
  const states = new Map<Permission | undefined, PermissionState>([[undefined, 'granted']])
  for (const name of names) {
    const permission = androidPermissions[name]
    if (!permission || states.has(permission)) continue
    const together = names.filter((other) => androidPermissions[other] === permission)
    states.set(permission, await ask(permission, together))
  }
  return names.map((name) => states.get(androidPermissions[name])!)
}

async function ask(permission: Permission, names: string[]): Promise<PermissionState> {
  const state = await stateOf(permission).catch(() => 'undecided' as const)
  const isFinal = state === 'refused' && phone.os === 'ios'
  if (state === 'granted' || state === 'blocked' || isFinal) return state
  emit('permissions.asking', names)
  try {
    if (simulation && isPretended(permission)) {
      const { promptForPermission } = await simulation.permissions()
      return await promptForPermission(permission)
    }
    return await askBrowser(permission)
  } finally {
    emit('permissions.asked', names)
  }
}

export function areLocationServicesOn(): boolean {
  return phone.locationServices !== 'off'
}

/** Fails in a browser: its settings are out of reach. */
export async function openPermissionSettings(): Promise<void> {
  if (!simulation) throw new ShellError('openAppAuthorizeSetting:fail not supported', '请在系统设置中打开权限')
  const { openPermissionSettings } = await simulation.permissions()
  await openPermissionSettings()
}

export async function openLocationSettings(): Promise<void> {
  if (!simulation || phone.os === 'ios' || areLocationServicesOn()) {
    throw new ShellError('openLocationSettings:fail not supported', '请在系统设置中打开定位服务')
  }
  const { openLocationSettings } = await simulation.permissions()
  await openLocationSettings()
}

function isPretended(permission: Permission): boolean {
  return phone.os !== undefined || phone[permission] !== undefined
}

async function stateOf(permission: Permission): Promise<PermissionState> {
  return isPretended(permission) ? authorizationStatus(permission) : browserState(permission)
}
