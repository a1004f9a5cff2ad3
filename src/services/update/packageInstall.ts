/*
 * Takes a package from its link to the finished installation: download, digest check, installation
 * and, for resources, a restart. The module holds one task in `running`, and its steps show their
 * titles through `show`, which ignores a task that is no longer running. A failure in any step
 * ends up in `fail`, which clears the task, shows one message and then tells the listeners
 * collected so far. Whoever asks after that starts a new task.
 */
import type { AppUpdateInfo } from '@/services/config/api'
import { feedback } from '@/services/feedback/feedback'
import { withTimeLimit } from '@/services/timeLimit'
import { fieldsOf, firstPresent } from '@/services/values/fields'
import { installerService, type InstallerService } from '@/shell/host/installer'
import { hideLoading, showLoading } from '@/shell/toast'
import { begin } from './begin'
import { packageKind, updateLink } from './link'
import { downloadPackage } from './packageDownload'
import { isForcedUpdate } from './version'

export type FailureListener = (error: Error) => void

interface InstallTask {
  title: string
  /** Keeps touches from the page. */
  mask: boolean
  /**
   * As a set, it tells a listener once even if the same function is handed over twice.
   */
  failures: Set<FailureListener>
}

const longestInstallation = 60_000

/** One package at a time; whoever asks meanwhile joins. */
let running: InstallTask | undefined

/** Downloads and installs the package behind an update's link, and shows how far it is. */
export function installPackage(info: AppUpdateInfo, onFailure?: FailureListener): void {
  // Others on the way could exchange a package that comes without https.
  if (!/^https:/i.test(updateLink(info))) throw new Error('启动下载失败，请稍后重试')
  // A caller who joins gets the download under way, whatever link its own `info` holds.
  const task = (running ??= startTask(info))
  if (onFailure) task.failures.add(onFailure)
  show(task)
}

function startTask(info: AppUpdateInfo): InstallTask {
  const task: InstallTask = {
    title: '正在连接下载...',
    mask: isForcedUpdate(info),
    failures: new Set(),
  }
  // `run` goes as far as its first await before `running` is set, so a `show` placed ahead of that
  // await would do nothing.
  void run(task, info).catch((error: Error) => fail(task, error))
  return task
}

async function run(task: InstallTask, info: AppUpdateInfo): Promise<void> {
  const link = updateLink(info)
  const installer = await installerService()
  const path = await downloadPackage(installer, link, (title) => show(task, { title }))
  if (info.digest && !(await hasDigest(installer, path, info.digest))) {
    throw new Error('更新包保存失败，请重试')
  }
  if (packageKind(link) === 'app') {
    // From here on the system talks to the member.
    end(task)
    // A failure here still reaches `fail`, whose call of `end` then finds nothing left to clear.
    return install(installer, path)
  }
  show(task, { title: '正在安装文件...', mask: true })
  await withTimeLimit(
    install(installer, path),
    longestInstallation,
    () => new Error('安装超时，请重启应用后重试'),
  )
  // The loading message has to go before the restart question comes up.
  end(task)
  await offerRestart(installer)
}

function show(task: InstallTask, change: Partial<InstallTask> = {}): void {
  if (running !== task) return
  // The change stays in the task, so a caller who joins sees the current title again and not the
  // first one.
  const { title, mask } = Object.assign(task, change)
  showLoading({ title, mask })
}

function end(task: InstallTask): void {
  if (running !== task) return
  running = undefined
  hideLoading()
}

function fail(task: InstallTask, error: Error): void {
  end(task)
  feedback.failure(error, '更新失败，请稍后重试')
  task.failures.forEach((tell) => tell(error))
}

async function hasDigest(
  installer: InstallerService,
  path: string,
  expected: string,
): Promise<boolean> {
  try {
    return (await installer.digest(path)).toLowerCase() === expected.trim().toLowerCase()
  } catch {
    // A digest that can't be computed counts as a wrong one, and the package is not installed.
    return false
  }
}

async function install(installer: InstallerService, path: string): Promise<void> {
  const installation = begin(() => installer.install(path), '启动安装失败，请稍后重试')
  await installation.catch((cause) => {
    const { code, errCode } = fieldsOf(cause)
    // A rejection with the code -1205 reads 安装失败（-1205）; without a code the brackets are left out.
    const reason = firstPresent(code, errCode)
    const detail = reason === undefined ? '' : `（${reason}）`
    throw new Error(`安装失败${detail}，请稍后重试`, { cause })
  })
}

async function offerRestart(installer: InstallerService): Promise<void> {
  const isAgreed = await feedback.confirm({
    title: '提示',
    content: '应用资源更新完成，需要重启应用',
    showCancel: false,
    confirmText: '立即重启',
    global: true,
  })
  if (isAgreed) installer.restart()
}
