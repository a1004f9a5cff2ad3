/*
 * Plays the phone's installer in a browser. `download` fetches a package and registers it as a
 * file, and the path it returns is what `digest` and `install` read. `install` asks how the system
 * reacts and, on consent, writes the new version into the shared `phone` state. A download that
 * breaks off resolves without a status, whereas a failed install throws with a `code`.
 */
import { sha256 } from '@noble/hashes/sha2.js'
import { bytesToHex } from '@noble/hashes/utils.js'
import { appInfo } from '../device'
import { ShellError } from '../errors'
import { readFile, registerFile } from '../files'
import { servedUrl } from '../media/served'
import { phone, setPhone } from '../phone'
import type { InstalledVersion, InstallerService, PackageRequest } from './installer'
import { askSystemPrompt } from './systemPrompt'

/** Packages of the local backend begin with a line of JSON that names their version. */
async function versionIn(file: File): Promise<InstalledVersion> {
  // An empty file gives an empty line, which `JSON.parse` rejects, so `install` fails before it
  // asks anything.
  const [description = ''] = (await file.text()).split('\n', 1)
  return JSON.parse(description)
}

async function receive(answer: Response, { onProgress }: PackageRequest): Promise<Blob> {
  // A missing header is null and becomes 0, which stands for an unknown total.
  const total = Number(answer.headers.get('content-length'))
  const parts: Uint8Array<ArrayBuffer>[] = []
  let received = 0
  onProgress({ state: 'connected', received, total })
  const reader = answer.body!.getReader()
  for (let part = await reader.read(); !part.done; part = await reader.read()) {
    parts.push(part.value)
    // Parts of 300 and 200 bytes out of 500 are reported as 300, then 500.
    received += part.value.length
    onProgress({ state: 'receiving', received, total })
  }
  return new Blob(parts)
}

/** Downloads for real; what the system would do with the package is asked, and remembered by the phone. */
export const simulatedInstaller: InstallerService = {
  async resourceVersion() {
    const { appVersion, appVersionCode } = appInfo()
    return { version: appVersion, versionCode: appVersionCode }
  },

  async download(request) {
    if (phone.network === 'none') return {}
    request.onProgress({ state: 'started', received: 0, total: 0 })
    try {
      const answer = await fetch(servedUrl(request.url), { signal: request.signal })
      if (!answer.ok) return { status: answer.status }
      const contents = await receive(answer, request)
      // "/packages/app.apk" gives "app.apk"; `install` later decides by this ending whether to
      // restart.
      const name = request.url.split('/').at(-1)!
      return { status: answer.status, path: registerFile(new File([contents], name)) }
    } catch {
      // An aborted request ends here as well, and looks the same as a lost connection.
      return {}
    }
  },

  async digest(path) {
    return bytesToHex(sha256(new Uint8Array(await (await readFile(path)).arrayBuffer())))
  },

  async install(path) {
    const file = await readFile(path)
    const { version, versionCode } = await versionIn(file)
    const choice = await askSystemPrompt({
      title: '要更新“Tavlo”吗？',
      text: `${version}（${versionCode}）`,
      answers: { install: '更新', cancel: '取消', fail: '安装包已损坏' },
    })
    if (choice === 'cancel') throw Object.assign(new ShellError('install:fail cancel', '已取消安装'), { code: -2 })
    if (choice === 'fail') throw Object.assign(new ShellError('install:fail', '安装失败'), { code: -1205 })
    // The code may come as a string, but the phone keeps a number.
    setPhone({ version, versionCode: Number(versionCode) })
    // The system closes an app that it replaces as a whole.
    if (file.name.endsWith('.apk')) this.restart()
  },

  restart: () => window.location.reload(),
}
