import { createDialogChannel } from '@/services/feedback/dialogChannel'
import { feedback } from '@/services/feedback/feedback'
import * as settings from '@/shell/permissions'
import { isLocationSuppressed } from './answers'
import { permissionCatalog, type PermissionCatalogEntry } from './catalog'

export interface RequestOptions {
  /** The app asks on its own, as when a map opens; the member did not tap for it. */
  automatic?: boolean
}

interface GuideTexts {
  title: string
  content: string
}

/** Explains why the app needs a permission, in the page's own dialog or else in a modal. */
export const permissionDialogChannel = createDialogChannel({
  allowInactiveHost: true,
  fallback: ({ title, content }) =>
    feedback.confirm({
      title,
      content,
      confirmText: '去设置',
      cancelText: '暂不开启',
      confirmColor: 'var(--accent)',
      cancelColor: '#495366',
    }),
})

export function usePermissionDialog() {
  const { dialog, closeDialog } = permissionDialogChannel.useDialog()
  return { permissionDialog: dialog, closePermissionDialog: closeDialog }
}

let isGuideOpen = false
let isServicesDialogShown = false

/** Explains a refused permission and leads to the settings. One guide is on screen at a time. */
export function showPermissionGuide(
  entry: PermissionCatalogEntry,
  { automatic = false }: RequestOptions = {},
  texts: Partial<GuideTexts> = {},
  onConfirm: () => unknown = openAppPermissionSettings,
): void {
  const isSilent = entry === permissionCatalog.location && automatic && isLocationSuppressed()
  if (isGuideOpen || isSilent) return
  isGuideOpen = true
  void permissionDialogChannel
    .showDialog({ ...textsOf(entry), ...texts })
    .finally(() => (isGuideOpen = false))
    .then((isConfirmed) => isConfirmed && onConfirm())
}

function textsOf(entry: PermissionCatalogEntry): GuideTexts {
  const { title, content } = entry
  return entry === permissionCatalog.phone
    ? { title: '开启电话权限', content }
    : { title: `请开启${title}`, content: `开启后${content}` }
}

/** The app's own requests show it once, until the services were found switched on. */
export function showLocationServicesDialog(options: RequestOptions = {}): void {
  if (options.automatic && isServicesDialogShown) return
  if (options.automatic) isServicesDialogShown = true
  const texts = {
    title: '位置信息未开启',
    content: '请先开启手机系统的定位服务，再重新获取当前位置。',
  }
  showPermissionGuide(permissionCatalog.location, options, texts, openLocationSettings)
}

export function noteLocationServicesOn(): void {
  isServicesDialogShown = false
}

export async function openAppPermissionSettings(): Promise<void> {
  await settings
    .openPermissionSettings()
    .catch(() => feedback.toast('请在系统设置中开启应用权限'))
}

export async function openLocationSettings(): Promise<void> {
  await settings
    .openLocationSettings()
    .catch(() => feedback.toast('请在手机系统设置中开启定位服务'))
}
