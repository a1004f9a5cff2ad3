import { requestClient } from '@/services/request/client'
import { settings } from '@/settings'
import { isTimeout } from '@/shell/errors'
import { sendRequest, type HttpAnswer } from '@/shell/http'
import { uploadApi } from './api'
import { buildUploadDiagnostic, withUploadDiagnostic, wrapUploadError, type UploadContext } from './diagnostics'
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
/** What the storage says once the leave has run out. */
const expiredCodes = ['SecurityTokenExpired', 'InvalidSecurityToken', 'InvalidAccessKeyId']

export async function openStoredObject(objectKey: string): Promise<StoredObject> {
  const [{ data: place }, credentials] = await Promise.all([
    withUploadDiagnostic(
      { stage: 'multipart.config', endpoint: '/upload/oss/config', method: 'GET', objectKey },
      uploadApi.storage,
    ),
    fetchCredentials(objectKey),
  ])
  const endpoint = (place?.endPoint ?? '').replace(/^https?:\/\//i, '').replace(/\/$/, '')
  const region = regionOf(endpoint)
  const bucket = place?.bucket
  if (!bucket || !region) throw noLeave(objectKey)
  const host = `${bucket}.${endpoint}`
  return {
    url: `https://${host}/${encodePath(objectKey)}`,
    host,
    objectKey,
    bucket,
    region,
    credentials,
  }
}

async function fetchCredentials(objectKey: string): Promise<StorageAccess['credentials']> {
  const token = requestClient.uploadHeaders().Authorization?.replace(/^Bearer /, '') ?? ''
  const { data } = await withUploadDiagnostic(
    { stage: 'multipart.credentials', endpoint: '/upload/sts', method: 'GET', objectKey },
    () => uploadApi.credentials(token),
  )
  const { AccessKeyId, AccessKeySecret, SecurityToken } = data ?? {}
  if (!AccessKeyId || !AccessKeySecret || !SecurityToken) throw noLeave(objectKey)
  return { AccessKeyId, AccessKeySecret, SecurityToken }
}

const noLeave = (objectKey: string) =>
  wrapUploadError(new Error('视频分片上传凭证无效，请稍后重试'), {
    source: 'api',
    stage: 'multipart.credentials',
    objectKey,
  })

/** Endpoints are named "oss-<region>.<public domain of the storage>". */
function regionOf(endpoint: string): string | undefined {
  const ending = `.${settings.storageDomain}`
  if (!endpoint.startsWith('oss-') || !endpoint.endsWith(ending)) return undefined
  const region = endpoint.slice('oss-'.length, -ending.length)
  return /^[a-z\d-]+$/.test(region) ? region : undefined
}

/** Whether the whole file lies at its address, which everybody can read. */
export async function isStored({ url }: StoredObject, size: number): Promise<boolean> {
  const answer = await sendRequest({ url, method: 'HEAD' }).catch(() => undefined)
  return answer?.statusCode === 200 && Number(answer.headers['content-length']) === size
}

/** Sends a signed request about the object, again with new leave where the old one has run out. */
export async function requestObject(
  object: StoredObject,
  request: ObjectRequest,
  signal?: AbortSignal,
): Promise<HttpAnswer> {
  try {
    return await sendSigned(object, request, signal)
  } catch (failure) {
    if (!expiredCodes.includes(buildUploadDiagnostic(failure).cloudCode)) throw failure
    object.credentials = await fetchCredentials(object.objectKey)
    return sendSigned(object, request, signal)
  }
}

/** A refusal of the storage is a failure. */
async function sendSigned(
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
