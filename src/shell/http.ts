import { ShellError } from './errors'
import { servedUrl } from './media/served'
import { phone } from './phone'

export interface HttpRequest {
  url: string
  method?: string
  /** A GET's record is its query, others are sent as JSON; texts, forms and bytes go as they are. */
  data?: unknown
  headers?: Readonly<Record<string, string>>
  timeout?: number
  /** "text" leaves the answer as it came; otherwise it has to be JSON or empty. */
  responseType?: 'text'
}

export interface HttpAnswer {
  statusCode: number
  data: unknown
  /** Names in lower case. */
  headers: Record<string, string>
}

/** How long a call may take that sets no limit of its own. */
export const defaultTimeout = 60_000

export const unreachable = '网络请求失败，请检查网络后重试'

export function checkNetwork(): void {
  if (phone.network === 'none') throw new ShellError('网络不可用，请检查网络设置')
}

/**
 * Every status is an answer; only a call without one fails, with `errMsg`. A success that is no JSON is none: the
 * login page of a hotel's network, or a body that was cut off.
 */
export async function sendRequest(request: HttpRequest, signal?: AbortSignal): Promise<HttpAnswer> {
  const { method = 'GET', data, headers = {}, timeout = defaultTimeout } = request
  checkNetwork()
  const isGet = method === 'GET'
  const limit = AbortSignal.timeout(timeout)
  try {
    const answer = await fetch(servedUrl(isGet ? withQuery(request.url, data) : request.url), {
      method,
      headers,
      body: isGet ? undefined : body(data),
      signal: signal ? AbortSignal.any([signal, limit]) : limit,
    })
    const text = await answer.text()
    return {
      statusCode: answer.status,
      data: request.responseType === 'text' ? text : parsed(text, answer.ok),
      headers: Object.fromEntries(answer.headers),
    }
  } catch (cause) {
    if (cause instanceof ShellError) throw cause
    throw new ShellError(...failure(signal, limit), { cause })
  }
}

function failure(signal: AbortSignal | undefined, limit: AbortSignal): [errMsg: string, message: string] {
  if (signal?.aborted) return ['request:fail abort', '请求已取消']
  if (limit.aborted) return ['request:fail timeout', '网络请求超时，请检查网络后重试']
  return ['request:fail', unreachable]
}

function withQuery(url: string, data: unknown): string {
  if (!data || typeof data !== 'object') return url
  const query = new URLSearchParams(
    Object.entries(data).map(([name, value]) => [name, String(value)]),
  ).toString()
  return query ? `${url}${url.includes('?') ? '&' : '?'}${query}` : url
}

function body(data: unknown): BodyInit | null | undefined {
  const kind = Object.prototype.toString.call(data)
  const isRecord = ['[object Object]', '[object Array]'].includes(kind)
  return isRecord ? JSON.stringify(data) : (data as BodyInit | null | undefined)
}

function parsed(text: string, isSuccess: boolean): unknown {
  try {
    return text && JSON.parse(text)
  } catch (cause) {
    if (!isSuccess) return text
    throw new ShellError('request:fail no JSON', '网络返回的内容无法识别，请检查网络后重试', { cause })
  }
}
