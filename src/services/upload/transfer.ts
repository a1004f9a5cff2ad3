import { getFileSize } from '@/services/mediaPicker'
import { currentMemberId } from '@/services/profile/memberId'
import { isTimeout } from '@/shell/errors'
import type { HttpAnswer } from '@/shell/http'
import { uploadFile, type FileUpload } from '@/shell/upload'
import { withUploadDiagnostic, wrapUploadError, type UploadContext } from './diagnostics'

/** A megabyte takes more than eight seconds where a line is slow. */
async function timeoutFor(url: string): Promise<number> {
  return 30_000 + 10_000 * ((await getFileSize({ url })) / 1024 ** 2)
}

/**
 * Sends a file as a form. Every status is an answer. Fails when another member has signed in meanwhile: what the file
 * belongs to would be sent in their name.
 */
export async function uploadFileWithTimeout(
  { timeout, onProgress, ...upload }: FileUpload,
  context: UploadContext,
  timeoutMessage = '图片上传超时，请检查网络后重试',
): Promise<HttpAnswer> {
  const reportProgress = (percent: number) => onProgress?.(Math.min(100, Math.max(0, percent || 0)))
  const memberId = currentMemberId()
  const limit = timeout ?? (await timeoutFor(upload.filePath))
  const answer = await withUploadDiagnostic(context, () =>
    uploadFile({ ...upload, timeout: limit, onProgress: reportProgress }).catch((failure) => {
      if (!isTimeout(failure)) throw failure
      throw wrapUploadError(new Error(timeoutMessage), { ...context, source: 'timeout' })
    }),
  )
  if (memberId && ![memberId, ''].includes(currentMemberId())) throw new Error('登录账号已变化，请重新操作')
  return answer
}
