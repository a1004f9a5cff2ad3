/*
 * Sends a file of the phone to the storage as a signed form and answers its address.
 * uploadToStorage settles the directory and the kind of file, has the app server sign the
 * directory, and then sends the form, under a new key if the storage calls the first one taken.
 * The functions below it differ in the directory they choose: a fixed one, or one for the member
 * and day.
 */
import { isRemoteUrl, toFileUrl } from '@/services/media/localPaths'
import { toText, type Id } from '@/services/values/fields'
import { readFile } from '@/shell/files'
import { uploadApi } from './api'
import { withUploadDiagnostic, wrapUploadError, type UploadContext } from './diagnostics'
import { extensionFor, objectKeyFor, sendUnderFreeKey, uploadDateParts, type FileKind } from './objectKey'
import { storageRefusal } from './storageAnswer'
import { uploadFileWithTimeout } from './transfer'

interface StorageUploadOptions extends FileKind {
  userId: Id
  /** Directory of the storage, ending in "/". */
  dir?: string
  /** Gets 0 to 100. */
  onProgress?(percent: number): void
  timeout?: number
  timeoutMessage?: string
  /** What the messages call the file. */
  mediaName?: string
}

/** Puts a file of this phone into the object storage and answers its address; uploaded ones stay as they are. */
export async function uploadToStorage(path: string, options: StorageUploadOptions): Promise<string> {
  const { userId, mediaName = '图片', onProgress, timeout, timeoutMessage } = options
  if (!path) throw new Error(`请选择${mediaName}`)
  // Comes before the check of the member, so an address that is already remote needs no login.
  if (isRemoteUrl(path)) return path
  if (!userId) throw new Error(`登录状态已失效，请重新登录后上传${mediaName}`)

  const dir = options.dir ?? ownDirectory('files/client', userId)
  const kind = await kindOf(path, options)
  const signing = { stage: 'upload.sign', endpoint: '/upload/sign', method: 'POST' }
  // Signed once for the directory; further attempts under other keys use the same signature.
  const { data } = await withUploadDiagnostic(signing, () => uploadApi.sign(dir))
  const { accessid, policy, signature } = data ?? {}
  // The address is joined as host, slash and key, so a slash at the end would be doubled.
  const host = (data?.host ?? '').replace(/\/$/, '')
  if (!host || !accessid || !policy || !signature) {
    throw wrapUploadError(new Error(`${mediaName}上传签名无效，请稍后重试`), {
      ...signing,
      source: 'api',
    })
  }

  // Makes one attempt under the given key. The storage's error code travels in the diagnostic of
  // the thrown error, where sendUnderFreeKey looks for 'FileAlreadyExists' before it asks for
  // another key.
  async function send(key: string): Promise<string> {
    const context: UploadContext = {
      stage: 'upload.transfer',
      endpoint: host,
      method: 'POST',
      objectKey: key,
      storageHost: host.replace(/^https?:\/\//i, ''),
    }
    // Without success_action_status the storage answers a success with 204, which the check below
    // would take for a failure.
    const formData = {
      key,
      policy: policy!,
      OSSAccessKeyId: accessid!,
      success_action_status: '200',
      signature: signature!,
    }
    const answer = await uploadFileWithTimeout(
      { url: host, filePath: toFileUrl(path), name: 'file', formData, timeout, onProgress },
      context,
      timeoutMessage,
    )
    // A network's sign-in page comes with the same status; the storage says nothing more.
    if (answer.statusCode !== 200 || toText(answer.data).trim()) {
      // A page that isn't from the storage has no Message element, so the user gets this text
      // instead.
      const refusal = storageRefusal(answer, () => `${mediaName}上传失败，请重试`)
      throw wrapUploadError(refusal, { ...context, source: 'oss' })
    }
    return `${host}/${key}`
  }
  // The directory in the server's answer goes before the one asked for, which also steps in for an
  // empty one.
  return sendUnderFreeKey(() => objectKeyFor(path, data?.dir || dir, userId, kind), send)
}

/** Paths of picked and saved files don't always tell what they lead to; the files do. */
async function kindOf(path: string, given: FileKind): Promise<FileKind> {
  // A file that can't be read here doesn't stop the upload; the kind is then judged by what the
  // caller gave.
  const file = await readFile(path).catch(() => undefined)
  if (!file) return given
  const { fileName, mimeType, fallbackExtension } = given
  const fileKind = { fileName: file.name, mimeType: file.type, fallbackExtension }
  // What the file tells goes in as the fallback, so the caller's name and type still win. For
  // "blob:x/1" with nothing given and a file of type image/png, the ending becomes png rather than
  // jpg.
  return { fileName, mimeType, fallbackExtension: extensionFor(path, fileKind) }
}

/** A directory for each member and day. */
function ownDirectory(start: string, userId: Id): string {
  // Start 'goods' and member 7 give "goods/7/2025-03-01/" on that day.
  return `${start}/${userId}/${uploadDateParts().day}/`
}

type Upload = (path: string, userId: Id, fileName?: string) => Promise<string>

/**
 * The directory must end in a slash, as the key is appended to it directly.
 */
const into =
  (dir: string): Upload =>
  (path, userId, fileName) =>
    uploadToStorage(path, { userId, fileName, dir })

/**
 * Takes the start without a closing slash. The directory is worked out at each upload, so an app
 * left open past midnight moves on to the new day.
 */
const intoOwn =
  (start: string): Upload =>
  (path, userId, fileName) =>
    uploadToStorage(path, { userId, fileName, dir: ownDirectory(start, userId) })

export const uploadCommerceImage = intoOwn('files/client/commerce')
export const uploadDemandImage = into('files/client/demand/')
export const uploadComplaintImage = intoOwn('files/client/complaints')
export const uploadFeedbackFile = into('files/client/feedback/')
export const uploadCertificationImage = into('files/client/certification/')
export const uploadProfileImage = into('files/client/userInfo/')
export const uploadPayVoucher = into('files/pay/pay/')
export const uploadCardImage = intoOwn('files/myCard')
export const uploadLotteryAvatar = intoOwn('avatar')
export const uploadSponsorImage = intoOwn('files/pay/pay')

type Progress = Pick<StorageUploadOptions, 'onProgress'>

/** Pictures of posts and activities. */
export function uploadPostImage(
  path: string,
  userId: Id,
  { dir = 'files/client/dynamic/', onProgress }: Progress & { dir?: string } = {},
): Promise<string> {
  return uploadToStorage(path, { userId, dir, onProgress })
}

export function uploadGoodsImage(path: string, userId: Id, { onProgress }: Progress = {}): Promise<string> {
  return uploadToStorage(path, { userId, dir: ownDirectory('goods', userId), onProgress })
}
