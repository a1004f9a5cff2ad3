import { shareCoverUrl, shareCoverVersion } from '@/services/card/share'
import { failureText, feedback } from '@/services/feedback/feedback'
import { redactJson } from '@/services/maskedLog'
import { saveBase64Image } from '@/services/media/base64Image'
import { currentMemberId } from '@/services/profile/memberId'
import { buildUploadDiagnostic } from '@/services/upload/diagnostics'
import { uploadCardImage } from '@/services/upload/storageUpload'
import { toText } from '@/services/values/fields'
import type { PrivateContact } from './api'
import { editContact } from './edit'

/** The picture of a contact by which the contact is handed on. */

type CoverStage = 'cover.prepare' | 'cover.upload' | 'cover.load' | 'cover.save'

export class ShareCoverError extends Error {
  readonly coverStage: CoverStage

  constructor(message: string, coverStage: CoverStage, options: ErrorOptions) {
    super(message, options)
    this.name = 'ShareCoverError'
    this.coverStage = coverStage
  }
}

/** What a contact keeps of its cover; without an address it has none. */
export function shareCoverFields(url: string) {
  return { share_cover: url, share_cover_version: url && shareCoverVersion }
}

export function hasCurrentShareCover({ share_cover, share_cover_version }: PrivateContact): boolean {
  return Boolean(share_cover) && Number(share_cover_version) === Number(shareCoverVersion)
}

interface DrawnCover {
  /** The drawn picture. */
  path: string
  contact: PrivateContact
  /** Gets the address as soon as there is one: the cover can be shown before the contact keeps it. */
  onUploaded?(url: string): void
}

/** Uploads the cover of a contact in the book, lets the contact keep it, and answers its address. */
export async function uploadShareCover({ path, contact, onUploaded }: DrawnCover): Promise<string> {
  const id = contact.id ?? ''
  const { file, memberId } = await atStage('cover.prepare', async () => {
    const memberId = currentMemberId()
    if (!memberId) throw new Error('登录信息尚未就绪，请重新登录后重试')
    return { file: await saveBase64Image(path), memberId }
  })
  const url = await atStage('cover.upload', () => uploadCardImage(file, memberId))
  onUploaded?.(url)
  let stage: CoverStage = 'cover.load'
  let kept = url
  function changesTo(newest: PrivateContact): PrivateContact | undefined {
    stage = 'cover.save'
    if (toText(newest.share_cover) === toText(contact.share_cover)) return shareCoverFields(url)
    // Whoever edited the contact meanwhile has drawn a newer one.
    kept = toText(newest.share_cover)
    return undefined
  }
  const incompleteText = '联系人详情不完整，未保存封面，请稍后重试'
  await editContact({ id, changesTo, incompleteText }).catch((error) => fail(stage, error))
  return kept
}

const atStage = <T>(stage: CoverStage, step: () => Promise<T>): Promise<T> => step().catch((error) => fail(stage, error))

function fail(stage: CoverStage, cause: unknown): never {
  const diagnostic = buildUploadDiagnostic(cause)
  const { stage: uploadStage, source, httpStatus, code, cloudCode, requestId } = diagnostic
  // A failing server may tell its query, which is nobody's business.
  const message = diagnostic.message.replace(/\s*\(SQL:.*$/s, '')
  const failure = { stage, uploadStage, source, httpStatus, code, cloudCode, requestId, message }
  console.error(`[contact-cover.failure] ${redactJson(failure)}`)
  throw new ShareCoverError(message, stage, { cause })
}

const stageTexts: Partial<Record<CoverStage, string>> = {
  'cover.prepare': '封面准备失败',
  'cover.load': '封面已上传，保存失败',
  'cover.save': '封面已上传，保存失败',
}

export function shareCoverErrorText(error: unknown): string {
  const stage = error instanceof ShareCoverError && stageTexts[error.coverStage]
  return `${stage || '封面上传失败'}：${failureText(error, '请稍后重试')}`
}

/** As `shareCoverUrl`; tells the member when there is none. */
export function shareCoverUrlOrToast(...urls: (string | null | undefined)[]): string {
  const url = shareCoverUrl(...urls)
  if (!url) feedback.toast('分享封面未生成，请点击封面重新生成后再发送')
  return url
}
