import { fieldsOf, toText } from '@/services/values/fields'
import { readableText } from '@/services/values/texts'
import { settings } from '@/settings'

type ErrorCode = number | string

/** A one-click sign-in that failed on the phone, before the server was asked. */
export class UniverifyError extends Error {
  override readonly name = 'UniverifyError'
  readonly errCode?: ErrorCode
  readonly sdkErrCode?: number

  constructor(message: string, { cause, ...codes }: ErrorOptions & Partial<UniverifyError>) {
    super(message, { cause })
    Object.assign(this, codes)
  }
}

const otherWayCode = 30002

/** The member has asked the carrier's page for another way to sign in. */
export const wantsOtherWay = (error: unknown): boolean =>
  error instanceof UniverifyError && Number(error.errCode) === otherWayCode

const univerifyErrorTexts: Readonly<Record<ErrorCode, string>> = {
  20202: '请开启移动数据',
  30001: '请检查移动数据网络',
  [otherWayCode]: '已选择其他登录方式',
  30003: '已关闭一键登录授权页',
  30005: '请检查SIM卡和移动数据',
  5000: '取号失败，请检查SIM卡',
}

/** The carrier's service doesn't know the app by its package name and signature. */
const unknownAppCode = -20102
const unknownAppText = /["']?errorCode["']?\s*:\s*-20102|gysdk\s*appid.*签名/is
const missingSimText = /no.?sim|无.?sim|未插卡|未检测到.*sim/is
const unknownAppReason = `一键登录应用信息校验失败，请核对 ${settings.oneClickConsole} 中的鸿蒙包名和签名指纹`
/** Says no more than that something failed. */
const bareFailureText = /^(?:(?:preLogin|login)\s*:\s*)?fail(?:ed)?(?:\s*\d+)?$/i

/** Puts what the carrier's service reports, in many shapes, into a sentence that helps the member. */
export function toUniverifyError(failure: unknown, prefix: string): UniverifyError {
  const own = fieldsOf(failure)
  const cause = fieldsOf(own.cause)
  const errCode = [own.errCode, own.code, cause.errCode, cause.code].find(isCode)
  const text = tellingText([cause, own])
  const sdkErrCode =
    [own.errorCode, own.code, cause.errorCode, cause.code].map(Number).includes(unknownAppCode) ||
    unknownAppText.test(text)
      ? unknownAppCode
      : undefined
  const reason = sdkErrCode ? unknownAppReason : reasonFor(errCode, text)
  const message = `${prefix}${codePart(errCode, sdkErrCode)}：${reason}`
  return new UniverifyError(message, { errCode, sdkErrCode, cause: failure })
}

function codePart(errCode?: ErrorCode, sdkErrCode?: number): string {
  if (errCode === undefined) return ''
  return sdkErrCode && Number(errCode) !== sdkErrCode ? `(${errCode}/${sdkErrCode})` : `(${errCode})`
}

function isCode(value: unknown): value is ErrorCode {
  return toText(value).trim() !== ''
}

/** The text that says most; the cause knows more than the failure around it. */
function tellingText(reports: Record<string, unknown>[]): string {
  const texts = reports
    .flatMap(({ errorDesc, message, errMsg }) => [errorDesc, message, errMsg])
    .map((text) => toText(text).trim())
    .filter(Boolean)
  return (
    texts.find((text) => missingSimText.test(text)) ??
    texts.find((text) => !bareFailureText.test(text)) ??
    texts[0] ??
    ''
  )
}

function reasonFor(errCode: ErrorCode | undefined, text: string): string {
  if (missingSimText.test(text)) return '未检测到SIM卡，请插卡后重试'
  return univerifyErrorTexts[errCode ?? ''] ?? readableText(text) ?? '请检查设备和网络'
}
