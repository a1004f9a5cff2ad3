import { fieldsOf, toText } from '@/services/values/fields'
import type { HttpAnswer } from '@/shell/http'
import { ApiError, CertificationRequiredError, MaintenanceError } from './errors'
import type { ApiResult } from './types'

const certificationRequired = 403
const underMaintenance = 422

/** What the server said; its code stands in the body, and only without one does the HTTP status count. */
export interface Answer {
  code: number
  /** Missing when the body has none; 0 counts as none. */
  bodyCode?: number
  message: string
  body: unknown
  response: HttpAnswer
}

export function readAnswer(response: HttpAnswer): Answer {
  const body = response.data || {}
  const { code, message } = fieldsOf(body)
  const bodyCode = Number(code) || undefined
  return {
    code: bodyCode ?? response.statusCode,
    bodyCode,
    message: toText(message),
    body,
    response,
  }
}

export function toResult<T>(answer: Answer, successCodes?: readonly number[]): ApiResult<T> {
  const failure = failureOf(answer, successCodes)
  if (failure) throw failure
  const { body, code, message, response } = answer
  const fields = fieldsOf(body)
  return {
    ok: true,
    code,
    data: ('data' in fields ? fields.data : body) as T,
    message,
    requestId: toText(fields.request_id || fields.requestId),
    response,
  }
}

/** Missing for a success. */
export function failureOf(
  answer: Answer,
  successCodes: readonly number[] = [],
): ApiError | undefined {
  const { bodyCode, code, message, body: data, response } = answer
  const details = { code, data, response }
  if (bodyCode === undefined) {
    return code >= 400 ? new ApiError(message || `HTTP ${code}`, details) : undefined
  }
  if (bodyCode === certificationRequired) return new CertificationRequiredError(message, details)
  if (bodyCode === underMaintenance) return new MaintenanceError(message, details)
  return [200, ...successCodes].includes(bodyCode) ? undefined : new ApiError(message, details)
}
