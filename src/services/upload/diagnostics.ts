import { NetworkError } from '@/services/request/errors'
import { fieldsOf, firstText } from '@/services/values/fields'

/** Who failed: the app server, the way to it, the phone, the object storage, a time limit, or the app. */
type UploadSource = 'api' | 'network' | 'native' | 'oss' | 'timeout' | 'client' | 'unknown'

/** Where and why an upload failed. */
export interface UploadDiagnostic {
  source: UploadSource
  /** The step that failed, such as "upload.transfer". */
  stage: string
  /** Without query or fragment, which may hold secrets. */
  endpoint: string
  method: string
  httpStatus: number | null
  code: string | number | null
  /** Code of the storage or of the transcoding behind the app server. */
  cloudCode: string
  requestId: string
  message: string
  objectKey: string
  storageHost: string
  jobId: string
  jobState: string
  partNumber: number | null
}

/** What a step knows before it fails. */
export type UploadContext = Partial<
  Omit<UploadDiagnostic, 'httpStatus' | 'code' | 'cloudCode' | 'requestId' | 'message'>
>

const requestIdHeaders = ['x-oss-request-id', 'x-request-id', 'request-id']

/** Every step of an upload fails with this, whatever is behind it. */
export class UploadError extends Error {
  readonly uploadDiagnostic: UploadDiagnostic

  constructor(cause: unknown, uploadDiagnostic: UploadDiagnostic) {
    super(uploadDiagnostic.message, { cause })
    this.uploadDiagnostic = uploadDiagnostic
    const failure = fieldsOf(cause)
    this.name = firstText(failure.name) ?? 'UploadError'
    for (const field of ['response', 'data', 'code', 'errMsg']) {
      if (failure[field] !== undefined) Object.assign(this, { [field]: failure[field] })
    }
  }
}

function diagnosticOf(failure: unknown): UploadDiagnostic | undefined {
  return fieldsOf(failure).uploadDiagnostic as UploadDiagnostic | undefined
}

export function buildUploadDiagnostic(
  failure: unknown,
  context: UploadContext = {},
): UploadDiagnostic {
  return diagnosticOf(failure) ?? describe(failure, context)
}

function describe(failure: unknown, context: UploadContext): UploadDiagnostic {
  const { response: answer, data: ownData, code, message, errMsg } = fieldsOf(failure)
  const response = fieldsOf(answer)
  const body = fieldsOf(response.data ?? ownData)
  const data = fieldsOf(body.data)
  const headers = Object.entries(fieldsOf(response.headers))
  const requestIds = headers.filter(([name]) => requestIdHeaders.includes(name.toLowerCase()))
  return {
    source: context.source ?? sourceOf(failure),
    stage: context.stage ?? '',
    endpoint: withoutQuery(context.endpoint ?? ''),
    method: context.method ?? '',
    httpStatus: typeof response.statusCode === 'number' ? response.statusCode : null,
    code: (code ?? body.code ?? null) as UploadDiagnostic['code'],
    cloudCode:
      firstText(...[data, body].flatMap((part) => [part.ErrorCode, part.errorCode, part.Code])) ?? '',
    requestId:
      firstText(
        body.request_id,
        body.requestId,
        body.RequestId,
        data.RequestId,
        ...requestIds.map(([, value]) => value),
      ) ?? '',
    message:
      firstText(data.ErrorMessage, data.message, body.message, body.msg, message, errMsg, failure) ??
      '未知错误',
    objectKey: context.objectKey ?? '',
    storageHost: context.storageHost ?? '',
    jobId: context.jobId ?? '',
    jobState: firstText(context.jobState, data.state) ?? '',
    partNumber: context.partNumber ?? null,
  }
}

function sourceOf(failure: unknown): UploadSource {
  const { response, errMsg } = fieldsOf(failure)
  if (response) return 'api'
  if (failure instanceof NetworkError) return 'network'
  return errMsg ? 'native' : 'unknown'
}

export function withoutQuery(url: string): string {
  return url.replace(/[?#].*$/s, '')
}

/** The innermost step's diagnostic wins. */
export function wrapUploadError(failure: unknown, context: UploadContext): Error {
  if (failure instanceof Error && diagnosticOf(failure)) return failure
  return new UploadError(failure, buildUploadDiagnostic(failure, context))
}

/** Runs one step; it fails with what the context tells about it. */
export async function withUploadDiagnostic<T>(
  context: UploadContext,
  step: () => Promise<T>,
): Promise<T> {
  try {
    return await step()
  } catch (failure) {
    throw wrapUploadError(failure, context)
  }
}
