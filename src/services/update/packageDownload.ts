/*
 * Downloads an update package through the installer while turning its progress into short titles
 * for the member. The download races against a stall watch that starts before the request:
 * whenever more bytes arrive its 60 seconds begin again, and when they run out the signal given to
 * the installer is aborted and the race ends with the timeout message. Either way the timer is
 * stopped at the end.
 */
import type { DownloadProgress, InstallerService } from '@/shell/host/installer'
import { begin } from './begin'

const folder = '_doc/update/'
const connectTimeout = 30_000
const longestStall = 60_000

/** Downloads a package and answers its path. Gives up when nothing more arrives. */
export async function downloadPackage(
  installer: InstallerService,
  url: string,
  showTitle: (title: string) => void,
): Promise<string> {
  const stall = watchForStall()
  let received = 0

  function follow(progress: DownloadProgress): void {
    // After the abort, late reports may neither change the title nor start the timer again.
    if (stall.signal.aborted) return
    // Only growth counts: a report that repeats the same amount does not prolong the wait.
    if (progress.received > received) stall.restart()
    received = Math.max(received, progress.received)
    const title = progressTitle(progress)
    if (title) showTitle(title)
  }

  const { signal } = stall
  const request = { url, folder, timeout: connectTimeout, signal, onProgress: follow }
  try {
    const download = begin(() => installer.download(request), '启动下载失败，请稍后重试')
    // A rejected download becomes an empty answer and so ends in the message for a missing status.
    const { status, path } = await Promise.race([download.catch(brokenOff), stall.expiry])
    if (!status) throw new Error('下载失败，请检查网络后重试')
    if (status !== 200) throw new Error(`下载失败（HTTP ${status}），请重试`)
    if (!path) throw new Error('更新包保存失败，请重试')
    return path
  } finally {
    stall.stop()
  }
}

const brokenOff = (): Awaited<ReturnType<InstallerService['download']>> => ({})

function watchForStall() {
  const controller = new AbortController()
  const { signal } = controller
  let timer: ReturnType<typeof setTimeout> | undefined
  const stop = () => clearTimeout(timer)
  const restart = () => {
    stop()
    timer = setTimeout(() => controller.abort(new Error('下载超时，请检查网络后重试')), longestStall)
  }
  const expiry = new Promise<never>((_, reject) =>
    signal.addEventListener('abort', () => reject(signal.reason)),
  )
  restart()
  return { signal, expiry, restart, stop }
}

const megabyte = 1024 * 1024

/** What the member reads meanwhile; empty while the server has not answered. */
function progressTitle({ state, received, total }: DownloadProgress): string {
  if (!received) return state === 'started' ? '' : '已连接，等待下载...'
  if (total) return `正在下载 ${Math.min(100, Math.floor((received / total) * 100))}%`
  if (received >= megabyte) return `正在下载 ${(received / megabyte).toFixed(1)}MB`
  // Rounded up, so that a single byte reads 1KB and not 0KB.
  return `正在下载 ${Math.ceil(received / 1024)}KB`
}
