import { ShellError } from '../errors'
import { simulation } from './simulation'
import { suppliedService } from './supplied'

export interface InstalledVersion {
  version: string
  versionCode: number | string
}

export interface DownloadProgress {
  /** "started" until the server has answered. */
  state: 'started' | 'connected' | 'receiving'
  /** Bytes. */
  received: number
  /** 0 when the server doesn't tell. */
  total: number
}

export interface PackageRequest {
  url: string
  /** Where the phone keeps the file, under a name of its own. */
  folder: string
  /** Milliseconds until the server must have answered. */
  timeout: number
  signal: AbortSignal
  onProgress(progress: DownloadProgress): void
}

/**
 * Brings new versions of the app onto the phone: whole packages, or only the app's own pages and pictures.
 * Calls throw when they can't begin; what goes wrong later is told by the promise.
 */
export interface InstallerService {
  /** Of the native app, where it differs from that of its pages. */
  readonly appVersion?: InstalledVersion
  /** Of the app's own pages and pictures, which can be newer than the app around them. */
  resourceVersion(): Promise<InstalledVersion>
  /** Every status is an answer; a download that broke off has none. */
  download(request: PackageRequest): Promise<{ status?: number; path?: string }>
  /** SHA-256 of a downloaded package, in hexadecimal digits. */
  digest(path: string): Promise<string>
  /** Failures may carry a `code`. */
  install(path: string): Promise<void>
  restart(): void
}

declare module './supplied' {
  interface HostServices {
    installer: InstallerService
  }
}

export function nativeAppVersion(): InstalledVersion | undefined {
  return suppliedService('installer')?.appVersion
}

/** Plain browsers install nothing. */
export function hasInstaller(): boolean {
  return suppliedService('installer') !== undefined || simulation !== undefined
}

export async function installerService(): Promise<InstallerService> {
  const service =
    suppliedService('installer') ?? (await simulation?.installer())?.simulatedInstaller
  if (!service) throw new ShellError('install:fail not supported', '此设备不支持安装更新')
  return service
}
