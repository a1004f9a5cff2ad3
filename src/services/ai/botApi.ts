import { failureText } from '@/services/feedback/feedback'
import { fieldsOf, firstText, toText, type Fields } from '@/services/values/fields'
import { isTimeout } from '@/shell/errors'
import { sendRequest, type HttpAnswer } from '@/shell/http'

export const aiReplyTimeoutMessage = 'AI 回复超时，请稍后重试'

/** What the bot platform answers; each call has data of its own. */
export type BotAnswer<T = unknown> = Fields<{
  /** Missing or 0 for a success. */
  code: number | string
  msg: string
  message: string
  data: T
  detail: Fields<{ logid: string }>
}>

/** How far the bot has come with a question. */
export type BotChat = Fields<{
  id: string
  status: string
  last_error: Fields<{ code: number; msg: string }>
  fail_reason: string
}>

/** Nobody knows what the bot has done: the question was lost on its way, or the answer was. */
export class UnansweredError extends Error {}

/** The token has expired, as all do in time. */
export class ExpiredTokenError extends Error {}

interface CallLimits {
  /** Milliseconds. */
  timeout?: number
  timeoutMessage?: string
  failureMessage?: string
}

export interface BotRequest {
  url: string
  method?: string
  token: string
  data?: unknown
  /** When its answer is too late, in milliseconds. */
  deadline?: number
  /** For calls that answer a `BotChat`: fails when that one has failed. */
  chatStage?: 'create' | 'retrieve'
}

const longestCall = 30_000
const overloaded = 708028048
const gatewayStatuses = [502, 503, 504]

/** Puts what can go wrong on the way into words for members. */
export async function requestWithTimeout<Options>(
  send: (options: Options & { timeout: number }) => Promise<HttpAnswer>,
  options: Options,
  limits: CallLimits = {},
): Promise<HttpAnswer> {
  const { timeout = longestCall, timeoutMessage = 'AI 服务请求超时，请稍后重试', failureMessage = 'AI 服务网络异常' } = limits
  if (timeout <= 0) throw new UnansweredError(timeoutMessage)
  try {
    return await send({ ...options, timeout })
  } catch (cause) {
    throw new UnansweredError(isTimeout(cause) ? timeoutMessage : failureText(cause, failureMessage), { cause })
  }
}

export async function requestBotApi<T>(request: BotRequest): Promise<BotAnswer<T>> {
  const { url, method, token, data, deadline = Infinity, chatStage } = request
  const remaining = deadline - Date.now()
  const headers = { 'Content-Type': 'application/json', Authorization: `Bearer ${token}` }
  const response = await requestWithTimeout(
    sendRequest,
    { url, method, data, headers },
    {
      timeout: Math.min(longestCall, remaining),
      timeoutMessage: remaining <= longestCall ? aiReplyTimeoutMessage : undefined,
    },
  )
  const body: BotAnswer<T> = fieldsOf(response.data)
  const isSuccess = isSuccessful(response) && Number(body.code ?? 0) === 0
  if (!isSuccess) throw refusalOf(response, body, chatStage)
  if (chatStage) checkChat(chatStage, response, body)
  return body
}

const isSuccessful = ({ statusCode }: HttpAnswer) => statusCode >= 200 && statusCode < 300

function refusalOf(response: HttpAnswer, body: BotAnswer, chatStage: BotRequest['chatStage']): Error {
  const { statusCode } = response
  const code = botErrorCode(body.code)
  if (chatStage) logBotDiagnostics(chatStage, 'request_error', code, body, response.headers)
  const unexplained = isSuccessful(response) ? 'AI 服务处理失败' : `AI 服务请求失败（${statusCode}）`
  return refusal(statusCode, botErrorMessage(code, firstText(body.msg, body.message) ?? unexplained))
}

/** What can be done about it depends on the status. */
export function refusal(statusCode: number, text: string): Error {
  if (statusCode === 401) return new ExpiredTokenError(text)
  return gatewayStatuses.includes(statusCode) ? new UnansweredError(text) : new Error(text)
}

function checkChat(stage: string, { headers }: HttpAnswer, body: BotAnswer): void {
  const { status, last_error, fail_reason }: BotChat = fieldsOf(body.data)
  const code = botErrorCode(last_error?.code)
  const reason = firstText(last_error?.msg, fail_reason) ?? 'AI 对话失败，请稍后重试'
  const canceled = 'AI 对话已取消，请重试'
  const failures = new Map([
    ['requires_action', 'AI 对话需要当前页面不支持的工具，请联系管理员'],
    ['canceled', canceled],
    ['cancelled', canceled],
    ['failed', botErrorMessage(code, code ? `${reason}（${code}）` : reason)],
  ])
  const failure = failures.get(toText(status))
  if (!failure) return
  logBotDiagnostics(stage, toText(status), code, body, headers)
  throw new Error(failure)
}

export function botErrorCode(value: unknown): number | undefined {
  const code = Number(value)
  return Number.isSafeInteger(code) && code !== 0 ? code : undefined
}

export function botErrorMessage(code: number | undefined, text: string): string {
  return code === overloaded ? `AI 服务暂时异常，请稍后重试（${overloaded}）` : text
}

/** Names a failure to the platform's support. Nothing else of the answer is written: it holds what members said. */
export function logBotDiagnostics(
  stage: string,
  status: string,
  code: number | undefined,
  body: BotAnswer,
  headers: HttpAnswer['headers'],
): void {
  const isLogId = (id: unknown) => typeof id === 'string' && /^[\w-]{1,100}$/.test(id)
  const logId = [headers['x-tt-logid'], body.detail?.logid].find(isLogId) ?? '-'
  console.warn(`[tavlo-ai] stage=${stage} status=${status} code=${code ?? '-'} logId=${logId}`)
}
