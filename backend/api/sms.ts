/*
 * Sends and checks codes for mobile numbers and tells whether a number has an account. Each route
 * that takes a number passes it through `mobileIn` first, so the steps after it work with the same
 * checked form.
 */
import { Refusal } from '../refusal'
import { memberWithMobile } from '../world/member'
import { issueSmsCode, spendSmsCode } from '../world/session'
import { issueCaptcha, spendCaptcha } from './captcha'
import { answer, type Backend } from './context'
import { bodyOf, textOf } from './fields'

export function mobileIn(mobile: unknown): string {
  const text = textOf(mobile)
  // A 1 and ten more digits, eleven in all, with no spaces and no country code.
  if (!/^1\d{10}$/.test(text)) throw new Refusal('请输入正确的手机号码')
  return text
}

/** Codes for changing the number or leaving the teen mode go only to those who can read a picture. */
const guardedTypes = [5, 6]

export function smsApi(front: Backend): void {
  front.get('/sms/captcha', (c) => answer(c, issueCaptcha(c.var.world)))

  front.post('/sms/send', async (c) => {
    const { mobile: given, type, img_key, img_code } = await bodyOf(c)
    const mobile = mobileIn(given)
    // The picture is dealt with before the number is looked up, so for these types the replies
    // about membership come after it.
    if (guardedTypes.includes(Number(type))) {
      spendCaptcha(c.var.world, textOf(img_key), textOf(img_code))
    }
    const isMember = memberWithMobile(c.var.world, mobile) !== undefined
    // Type 1 needs a number with an account, types 3 and 5 need one without. Other types get a
    // code in both cases.
    if (Number(type) === 1 && !isMember) throw new Refusal('该手机号尚未注册')
    if (Number(type) === 3 && isMember) throw new Refusal('该手机号已注册')
    if (Number(type) === 5 && isMember) throw new Refusal('该手机号已被使用')
    // The console is where the code can be read, as the answer does not carry it. It is issued
    // only after all checks, so a refused request creates none.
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
