import { requestClient } from '@/services/request/client'
import { settings } from '@/settings'
import { isTimeout } from '@/shell/errors'
import { sendRequest, type HttpAnswer } from '@/shell/http'
import { uploadApi } from './api'
import { withUploadDiagnostic, wrapUploadError, type UploadContext } from './diagnostics'
import { canonicalQuery, encodePath, signOssV4Headers, type StorageAccess } from './ossSignature'
import { hasElement, storageRefusal } from './storageAnswer'

/** Where a new object of the storage will lie, and the leave to write it. */
export interface StoredObject extends StorageAccess {
  url: string
  host: string
  objectKey: string
}

interface ObjectRequest {
  method: 'POST' | 'PUT' | 'DELETE'
  stage: string
  query: Record<string, string>
  contentType: string
  body?: string | Uint8Array<ArrayBuffer>
  partNumber?: number
  timeout?: number
  /** Element of a true answer: a network's sign-in page comes with the same status. */
  result?: string
}

const defaultTimeout = 120_000

export async function openStoredObject(objectKey: string): Promise<StoredObject> {
  const token = requestClient.uploadHeaders().Authorization?.replace(/^Bearer /, '') ?? ''
  const [{ data: place }, { data: leave }] = await Promise.all([
    withUploadDiagnostic(
      { stage: 'multipart.config', endpoint: '/upload/oss/config', method: 'GET', objectKey },
      uploadApi.storage,
    ),
    withUploadDiagnostic(
      { stage: 'multipart.credentials', endpoint: '/upload/sts', method: 'GET', objectKey },
      () => uploadApi.credentials(token),
    ),
  ])
  const endpoint = (place?.endPoint ?? '').replace(/^https?:\/\//i, '').replace(/\/$/, '')
  const region = regionOf(endpoint)
  const bucket = place?.bucket
  const { AccessKeyId, AccessKeySecret, SecurityToken } = leave ?? {}
  if (!bucket || !region || !AccessKeyId || !AccessKeySecret || !SecurityToken) {
    throw wrapUploadError(new Error('视频分片上传凭证无效，请稍后重试'), {
      source: 'api',
      stage: 'multipart.credentials',
      objectKey,
    })
  }
  const host = `${bucket}.${endpoint}`
  return {
    url: `https://${host}/${encodePath(objectKey)}`,
    host,
    objectKey,
    bucket,
    region,
    credentials: { AccessKeyId, AccessKeySecret, SecurityToken },
  }
}

/** Endpoints are named "oss-<region>.<public domain of the storage>". */
function regionOf(endpoint: string): string | undefined {
  const ending = `.${settings.storageDomain}`
  if (!endpoint.startsWith('oss-') || !endpoint.endsWith(ending)) return undefined
  const region = endpoint.slice('oss-'.length, -ending.length)
  return /^[a-z\d-]+$/.test(region) ? region : undefined
}

/** Sends a signed request about the object; a refusal of the storage is a failure. */
export async function requestObject(
  object: StoredObject,
  request: ObjectRequest,
  signal?: AbortSignal,
): Promise<HttpAnswer> {
  const { method, stage, query, contentType, body, partNumber, result } = request
  const { timeout = defaultTimeout } = request
  const { url, host: storageHost, objectKey } = object
  const context: UploadContext = { stage, endpoint: url, method, storageHost, objectKey, partNumber }
  const answer = await withUploadDiagnostic(context, async () => {
    const headers = signOssV4Headers({ ...object, method, query, contentType })
    const address = `${url}?${canonicalQuery(query)}`
    const call = { url: address, method, headers, data: body, timeout, responseType: 'text' } as const
    return sendRequest(call, signal)
  }).catch((failure) => {
    if (signal?.aborted) throw stopped('client', '视频分片上传已中止')
    if (isTimeout(failure)) throw stopped('timeout', '视频分片上传超时，请检查网络后重试')
    throw failure
  })

  function stopped(source: 'client' | 'timeout', text: string): Error {
    return wrapUploadError(new Error(text), { ...context, source })
  }

  const { statusCode, data } = answer
  const isAnswer = !hasElement(data, 'Error') && (!result || hasElement(data, result))
  if (isAnswer && statusCode >= 200 && statusCode < 300) return answer
  const refusal = storageRefusal(answer, (code) => `视频分片上传失败（${code || statusCode}）`)
  throw wrapUploadError(refusal, { ...context, source: 'oss' })
}
