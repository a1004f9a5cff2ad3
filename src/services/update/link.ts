import type { AppUpdateInfo } from '@/services/config/api'
import { deviceInfo } from '@/shell/device'
import { hasInstaller } from '@/shell/host/installer'

/** Where the new version is to be had; empty when the server doesn't say. */
export function updateLink({ link, downloadUrl }: AppUpdateInfo): string {
  return link?.trim() || downloadUrl?.trim() || ''
}

/** The operating system as the server knows it. */
export function systemName(): string {
  const { platform, osName } = deviceInfo()
  return platform || osName
}

/**
 * What the app itself can install from a link: the whole app, or only its own pages and pictures. Browsers,
 * and phones without Android, open the link instead.
 */
export function packageKind(link: string): 'app' | 'resources' | undefined {
  if (!hasInstaller() || systemName().toLowerCase() !== 'android') return undefined
  const [, ending] = /^[^?#]*\.(apk|wgtu?)(?:[?#]|$)/i.exec(link) ?? []
  if (!ending) return undefined
  return ending.toLowerCase() === 'apk' ? 'app' : 'resources'
}
