import type { HttpAnswer } from '@/shell/http'

interface ApiErrorDetails {
  name?: string
  /** The server's code, else the HTTP status. */
  code?: number
  /** The answer's whole body, or the shell's failure when there was no answer. */
  data?: unknown
  response?: HttpAnswer
  /** A write that never went out: the phone had no network when it began. */
  isUnsent?: boolean
}

/** A call that failed. Callers tell failures apart by `name` and `code`, never by the text. */
export class ApiError extends Error {
  readonly code?: number
  readonly data?: unknown
  readonly response?: HttpAnswer
  readonly isUnsent?: boolean

  constructor(message?: string, details: ApiErrorDetails = {}) {
    super(message || '请求失败')
    Object.assign(this, { name: 'ApiError', ...details })
  }
}

const kind = (name: string, defaultMessage: string) =>
  class extends ApiError {
    constructor(message?: string, details?: Omit<ApiErrorDetails, 'name'>) {
      super(message || defaultMessage, { ...details, name })
    }
  }

/** The server says that the session is over, or that there is none. */
export function isRefusalCode(code: number | undefined): boolean {
  return code === 401 || code === 402
}

/** Any other failure says nothing about the session. */
export function isSessionRefusal(error: unknown): boolean {
  return error instanceof ApiError && isRefusalCode(error.code)
}

/** The server gave no answer. */
export class NetworkError extends kind('NetworkError', '网络请求失败') {}

/** The session is lost, or there is none. */
export class UnauthorizedError extends kind('UnauthorizedError', '登录状态已失效') {}

export class CertificationRequiredError extends kind(
  'CertificationRequiredError',
  '需要完成身份认证',
) {}

export class MaintenanceError extends kind('MaintenanceError', '系统维护中') {}
