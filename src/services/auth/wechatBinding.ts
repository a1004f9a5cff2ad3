import { redactJson } from '@/services/maskedLog'
import { unlessDone } from '@/services/request/lostAnswer'
import { fieldsOf } from '@/services/values/fields'
import { authApi } from './api'

/** Whether the member can be reached in WeChat. What is logged of it holds no text of any answer. */

export function logWechatBinding(stage: string, fields: object = {}): void {
  console.log(`[wechat-binding] ${redactJson({ stage, ...fields })}`)
}

const deepest = 3
const mostKeys = 20
const plainTexts = ['0', '1', 'true', 'false', '']

/** The shape of an answer with its flags and numbers; of its texts only the lengths. */
export function summarizeForLog(value: unknown, depth = 0): unknown {
  if (value == null) return String(value)
  if (typeof value === 'string') return plainTexts.includes(value) ? value : `[string:${value.length}]`
  if (typeof value !== 'object') return value
  const isList = Array.isArray(value)
  if (depth >= deepest) return isList ? '[array]' : '[object]'
  if (isList) return { type: 'array', length: value.length, first: summarizeForLog(value[0], depth + 1) }
  const entries = Object.entries(value).slice(0, mostKeys)
  return Object.fromEntries(entries.map(([key, part]) => [key, summarizeForLog(part, depth + 1)]))
}

/** Nothing for a value that decides nothing. */
export function parseBindingFlag(value: unknown): boolean | undefined {
  if (value === true || value === 1 || value === '1') return true
  if (value === false || value === 0 || value === '0') return false
  return undefined
}

/** The account can be bound to the app's sign-in or to that of the mini-program. */
function readBinding(data: unknown): boolean | undefined {
  if (typeof data !== 'object' || data === null) return parseBindingFlag(data)
  const record = fieldsOf(data)
  const ways = ['is_bind_wx_app', 'is_bind_wx_mini']
  if (!ways.some((way) => way in record)) {
    return parseBindingFlag(record.is_bound ?? record.is_bind ?? record.bound)
  }
  const flags = ways.map((way) => parseBindingFlag(record[way]))
  if (flags.includes(true)) return true
  return flags.includes(undefined) ? undefined : false
}

export async function checkWechatBinding(): Promise<boolean> {
  const startedAt = Date.now()
  const elapsed = () => ({ elapsedMs: Date.now() - startedAt })
  logWechatBinding('check.start', { url: '/wx/bind/check' })
  try {
    const result = await authApi.wxBindCheck()
    logWechatBinding('check.response', { response: summarizeForLog(result), ...elapsed() })
    const bound = readBinding(result.data)
    if (bound === undefined) throw new Error('微信绑定状态返回异常，请稍后重试')
    logWechatBinding('check.result', { bound })
    return bound
  } catch (error) {
    const { code, errCode, message, errMsg } = fieldsOf(error)
    const unbound = Number(code) === 405
    const reason = { code: code ?? errCode, message: message ?? errMsg }
    logWechatBinding('check.failed', { ...reason, unbound, ...elapsed() })
    if (unbound) return false
    throw error
  }
}

/** Binds the account that the member has just authorised in WeChat. */
export async function bindWechat(credential: Parameters<typeof authApi.bindWx>[0]): Promise<void> {
  await authApi.bindWx(credential).catch((error) => unlessDone(error, checkWechatBinding))
}
