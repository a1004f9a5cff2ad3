import type { HttpAnswer } from '@/shell/http'
import type { UnauthorizedError } from './errors'

/** How one call is sent; all of it can be left out. */
export interface CallOptions {
  /** Merged over the default headers. */
  headers?: Readonly<Record<string, string>>
  baseURL?: string
  /** Limit in milliseconds, which all attempts of a GET share. */
  timeout?: number
  /** Send no authorization of the session. */
  omitAuthorization?: boolean
  /** A refused session is an ordinary failure: no refresh, no hand-over. */
  skipAuthRefresh?: boolean
  /** A read that guests may do: refused, it neither asks to sign in nor ends a session. */
  guestReadable?: boolean
  /** False turns the retries of a GET off. */
  networkRetry?: boolean
  /** Codes that count as success besides 200. */
  successCodes?: readonly number[]
}

export interface RequestOptions extends CallOptions {
  /** Path below the base URL; it may carry a query. */
  url: string
  method?: string
  /** A GET's query; the body of other methods. */
  data?: unknown
}

/** Query of a GET: a list becomes one pair an element, null values are dropped. */
export type QueryParams = Readonly<Record<string, unknown>>

export interface ApiResult<T = unknown> {
  ok: true
  code: number
  data: T
  message: string
  requestId: string
  response: HttpAnswer
}

/** What the app installs into the client at start-up. */
export interface ClientHooks {
  /** Headers that sign one attempt. */
  sign: () => Record<string, string>
  /** Value of the "Authorization" header; empty for guests. */
  authorization: () => unknown
  /** Renews the access token. */
  refresh: () => Promise<unknown>
  /** Told once when the session is lost. */
  unauthorized: (error: UnauthorizedError) => unknown
}
