import { expect, it } from 'vitest'
import { toUniverifyError } from './univerifyError'

it.each<[string, unknown, string, string]>([
  ['a known code', { errCode: 30005 }, '预登录失败', '预登录失败(30005)：请检查SIM卡和移动数据'],
  ['a code in the cause', { code: ' ', cause: { errCode: 30003 } }, '一键登录失败', '一键登录失败(30003)：已关闭一键登录授权页'],
  ['nothing but a bare word', { errMsg: 'preLogin: fail 5' }, '预登录失败', '预登录失败：请检查设备和网络'],
  ['nothing at all', undefined, '预登录失败', '预登录失败：请检查设备和网络'],
  ['a missing SIM card among bare words', { message: 'login:fail', cause: { errMsg: 'No SIM' } }, '预登录失败', '预登录失败：未检测到SIM卡，请插卡后重试'],
  ['a text of its own', { message: 'failed', cause: { errorDesc: ' 运营商繁忙 ' } }, '一键登录失败', '一键登录失败：运营商繁忙'],
  ['a text that members cannot read', { errCode: -20301, errMsg: 'get token failed' }, '一键登录失败', '一键登录失败(-20301)：请检查设备和网络'],
  ['an unknown code with a text', { code: 'timeout', errMsg: '操作超时' }, '一键登录失败', '一键登录失败(timeout)：操作超时'],
])('tells what helps about %s', (_, failure, prefix, message) => {
  expect(toUniverifyError(failure, prefix).message).toBe(message)
})

it.each<[string, object, string]>([
  ['beside another code', { errorCode: '-20102', code: 30001 }, '(30001/-20102)'],
  ['as the code itself', { code: -20102 }, '(-20102)'],
  ['in a text', { errMsg: '{"errorCode": -20102}' }, ''],
  ['in words', { errMsg: 'GYSDK appid 与签名不符' }, ''],
])('recognises an app that the carrier does not know, told %s', (_, failure, code) => {
  const error = toUniverifyError(failure, '一键登录失败')
  expect(error.sdkErrCode).toBe(-20102)
  expect(error.message).toBe(
    `一键登录失败${code}：一键登录应用信息校验失败，请核对 一键登录控制台 中的鸿蒙包名和签名指纹`,
  )
})
