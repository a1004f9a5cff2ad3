import {
  areLocationServicesOn,
  askForPermissions,
  authorizationStatus,
  permissionState,
  type PermissionState,
} from '@/shell/permissions'
import { isLocationSuppressed, rememberAnswer, rememberedAnswer } from './answers'
import { permissionCatalog, type PermissionCatalogEntry, type PermissionKey } from './catalog'
import {
  noteLocationServicesOn,
  showLocationServicesDialog,
  showPermissionGuide,
  type RequestOptions,
} from './guide'
import { isAndroid } from './system'

const running = new Map<PermissionKey, Promise<void>>()

/**
 * Resolves when the member allows it, and rejects with "reject" after a refusal that has been explained.
 * On Android the app asks; elsewhere the given check decides, and the system asks when the time comes.
 */
export function requestPermission(
  key: PermissionKey,
  entry: PermissionCatalogEntry,
  iosCheck: () => Promise<unknown>,
  options: RequestOptions = {},
): Promise<void> {
  const joined = running.get(key)
  if (joined) return joined
  const request = decide(key, entry, iosCheck, options).finally(() => running.delete(key))
  running.set(key, request)
  return request
}

/** Switched-off location services reject with the code "LOCATION_SERVICE_DISABLED". */
export function requestLocationPermission(options: RequestOptions = {}): Promise<void> {
  const check = () => checkIosLocation(options)
  return requestPermission('location', permissionCatalog.location, check, options)
}

export function requestCameraPermission(): Promise<void> {
  return requestPermission('camera', permissionCatalog.camera, () => checkIosDevice('camera'))
}

export function requestMicrophonePermission(): Promise<void> {
  const check = () => checkIosDevice('microphone')
  return requestPermission('microphone', permissionCatalog.microphone, check)
}

async function decide(
  key: PermissionKey,
  entry: PermissionCatalogEntry,
  iosCheck: () => Promise<unknown>,
  options: RequestOptions,
): Promise<void> {
  if (key === 'location' && isAndroid()) requireLocationServices(options)
  try {
    await (isAndroid() ? askOnAndroid(key, entry, options) : iosCheck())
  } catch (error) {
    rememberAnswer(key, false)
    throw error
  }
  rememberAnswer(key, true)
}

function requireLocationServices(options: RequestOptions): void {
  if (areLocationServicesOn()) return noteLocationServicesOn()
  showLocationServicesDialog(options)
  throw Object.assign(new Error('手机系统定位服务未开启'), { code: 'LOCATION_SERVICE_DISABLED' })
}

async function askOnAndroid(
  key: PermissionKey,
  entry: PermissionCatalogEntry,
  options: RequestOptions,
): Promise<void> {
  const names = [...entry.androidPermissionIds]
  const states = await Promise.all(
    names.map((name) => permissionState(name).catch(() => 'undecided' as const)),
  )
  if (states.includes('granted')) return

  const isLocation = key === 'location'
  if (isLocation && options.automatic && isLocationSuppressed()) throw refusal()

  const isAskedOnce = !isLocation && key !== 'camera'
  const isDenied = key === 'microphone' && states.every(isRefused)
  if (isAskedOnce && (isDenied || rememberedAnswer(key) === false)) explain(entry, options)

  const answers = await askForPermissions(names)
  if (answers.includes('granted')) return
  if (isLocation && !answers.every((answer) => answer === 'blocked')) throw refusal()
  explain(entry, options)
}

async function checkIosDevice(device: 'camera' | 'microphone'): Promise<void> {
  if (isRefused(authorizationStatus(device))) explain(permissionCatalog[device])
}

async function checkIosLocation(options: RequestOptions): Promise<void> {
  const entry = permissionCatalog.location
  if (!areLocationServicesOn()) {
    explain(entry, options, {
      title: `${entry.funName}未开启`,
      content: `本功能需要使用${entry.funName}，请开启后使用`,
    })
  }
  if (isRefused(authorizationStatus('location'))) explain(entry, options)
}

function explain(...guide: Parameters<typeof showPermissionGuide>): never {
  showPermissionGuide(...guide)
  throw refusal()
}

function refusal(): Error {
  return new Error('reject')
}

function isRefused(state: PermissionState): boolean {
  return state === 'refused' || state === 'blocked'
}
