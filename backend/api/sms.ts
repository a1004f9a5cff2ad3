import { Refusal } from '../refusal'
import { memberWithMobile } from '../world/member'
import { issueSmsCode, spendSmsCode } from '../world/session'
import { answer, type Backend } from './context'
import { bodyOf, textOf } from './fields'

export function mobileIn(mobile: unknown): string {
  const text = textOf(mobile)
  if (!/^1\d{10}$/.test(text)) throw new Refusal('请输入正确的手机号码')
  return text
}

export function smsApi(front: Backend): void {
  front.post('/sms/send', async (c) => {
    const { mobile: given, type } = await bodyOf(c)
    const mobile = mobileIn(given)
    const isMember = memberWithMobile(c.var.world, mobile) !== undefined
    if (Number(type) === 1 && !isMember) throw new Refusal('该手机号尚未注册')
    if (Number(type) === 3 && isMember) throw new Refusal('该手机号已注册')
    console.info(`SMS to ${mobile}: your code is ${issueSmsCode(c.var.world, mobile)}`)
    return answer(c, null, '验证码已发送')
  })

  front.post('/sms/check', async (c) => {
    const body = await bodyOf(c)
    spendSmsCode(c.var.world, mobileIn(body.mobile), textOf(body.code))
    return answer(c)
  })

  front.get('/v2/auth/login/check/user', (c) => {
    const member = memberWithMobile(c.var.world, mobileIn(c.req.query('mobile')))
    return answer(c, { user_exists: member ? 1 : 0 })
  })
}
