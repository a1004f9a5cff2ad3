import { requestClient } from '@/services/request/client'
import type { Fields } from '@/services/values/fields'

/** Leave to post one file into a directory of the object storage. */
type UploadSignature = Fields<
  Record<'host' | 'dir' | 'accessid' | 'policy' | 'signature', string>
>
type StorageCredentials = Fields<
  Record<'AccessKeyId' | 'AccessKeySecret' | 'SecurityToken', string>
>
export type TranscodeState = Fields<Record<'state' | 'message' | 'ErrorMessage', string>>

/** What the app server does for uploads, which go to the object storage itself. */
export const uploadApi = {
  sign: (dir: string) => requestClient.post<UploadSignature | null>('/upload/sign', { dir }),
  storage: () =>
    requestClient.get<Fields<Record<'endPoint' | 'bucket', string>> | null>('/upload/oss/config'),
  credentials: (token: string) =>
    requestClient.get<StorageCredentials | null>('/upload/sts', { token }),
  transcode: (file_path: string) =>
    requestClient.post<Fields<{ jobId: string }> | null>('/upload/video/mts', { file_path }),
  transcodeState: (jobId: string) =>
    requestClient.post<TranscodeState | null>('/upload/video/mts/job/status', { jobId }),
}
