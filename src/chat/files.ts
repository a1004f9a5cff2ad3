import { on } from '@/shell/events'
import { holdApp } from '@/shell/release'
import { readFileToSend } from '@/shell/sentFiles'
import { call, cloudAddress, replyTo } from './calls'
import { withToken } from './identity'
import type { ChatPackage } from './types'
import { noteUnderWay } from './underWay'

/** A large video over a slow network. */
const uploadPatience = 10 * 60_000
const addressLife = 5 * 60_000

const addresses = new Map<string, { address: Promise<string>; askedAt: number }>()

on('chat.forget', () => addresses.clear())

/** Anything else is a web address or a file of the phone. */
const isCloudFile = (source: string) => /^(cloud|qiniu):\/\//.test(source)

export const files: ChatPackage['files'] = {
  provider: 'aliyun',

  async upload({ filePath, cloudPath }) {
    const file = await readFileToSend(filePath)
    const path = cloudPath.split('/').map(encodeURIComponent).join('/')
    const put = (token: string) =>
      replyTo<{ fileID: string }>({
        url: cloudAddress(`files/${path}`),
        method: 'PUT',
        data: file,
        headers: { Authorization: token },
        timeout: uploadPatience,
      })
    const letAppGo = holdApp()
    return noteUnderWay(withToken(put, uploadPatience)).finally(letAppGo)
  },

  /** Pictures keep their address for a while, so that they are loaded once. */
  async urlOf(source) {
    if (!isCloudFile(source)) return source
    const known = addresses.get(source)
    // One may seem to come from the future, where the phone's clock was put back since.
    if (known && Math.abs(Date.now() - known.askedAt) < addressLife) return known.address
    const address = call('fileUrl', { fileID: source })
    addresses.set(source, { address, askedAt: Date.now() })
    address.catch(() => addresses.delete(source))
    return address
  },
}
