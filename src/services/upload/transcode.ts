import { NetworkError } from '@/services/request/errors'
import { isOnline } from '@/services/waiting'
import { uploadApi, type TranscodeState } from './api'
import { withUploadDiagnostic, wrapUploadError, type UploadContext } from './diagnostics'
import { persist } from './persist'

const longestJob = 300_000
const pollInterval = 2000
const longestStep = 30_000

/** Has the app server turn a stored video into one that every phone plays, and waits until it is done. */
export async function waitForTranscode(url: string, signal?: AbortSignal): Promise<void> {
  const [, storageHost = '', objectKey = ''] = /^https?:\/\/([^/]+)\/(.*)$/i.exec(url) ?? []
  const stored = { method: 'POST', objectKey, storageHost }
  const creating = { ...stored, stage: 'transcode.create', endpoint: '/upload/video/mts' }
  const { data } = await withUploadDiagnostic(creating, () => persist(() => uploadApi.transcode(objectKey), signal))
  const jobId = data?.jobId
  if (!jobId) {
    throw wrapUploadError(new Error('视频处理任务创建失败，请重试'), { ...creating, source: 'api' })
  }

  const endpoint = '/upload/video/mts/job/status'
  const context: UploadContext = { ...stored, stage: 'transcode.status', endpoint, jobId }
  let timeLeft = longestJob
  while (timeLeft > 0) {
    const begin = Date.now()
    await new Promise((resolve) => setTimeout(resolve, pollInterval))
    if (signal?.aborted) throw wrapUploadError(new Error('视频处理已中止'), { ...context, source: 'client' })
    const ask = () => uploadApi.transcodeState(jobId)
    const answer = await withUploadDiagnostic(context, () => persist(ask, signal, 1).catch(passOver))
    if (answer && isDone(answer.data, context)) return
    // A phone that slept meanwhile has not waited.
    timeLeft -= Math.min(longestStep, Date.now() - begin)
  }
  throw wrapUploadError(new Error('视频处理超时，请稍后重试'), { ...context, source: 'timeout' })
}

/** The job goes on without the phone: an answer that was lost is no reason to send the whole video again. */
function passOver(failure: unknown): void {
  if (!(failure instanceof NetworkError) || !isOnline()) throw failure
}

/** Fails for a job that has failed. */
function isDone(job: TranscodeState | null, context: UploadContext): boolean {
  const { state, message, ErrorMessage } = job ?? {}
  if (state === 'TranscodeSuccess') return true
  if (state && !/fail|error|cancel/i.test(state)) return false
  const fallback = state ? '视频处理失败，请重试' : '视频处理状态异常，请重试'
  throw wrapUploadError(new Error(message || ErrorMessage || fallback), {
    ...context,
    source: 'api',
    jobState: state ?? '',
  })
}
