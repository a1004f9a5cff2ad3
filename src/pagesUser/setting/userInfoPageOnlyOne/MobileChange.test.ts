/*
 * Mounts the dialog that changes a mobile number and drives it through its fields and buttons.
 * Requests are routed by path to the mocks `send`, `change` and `detail`, which the tests set and
 * question one by one. The profile read from the server has the last word on whether a change went
 * through.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { feedback } from '@/services/feedback/feedback'
import { answerLost, serverWith, type Answers } from '@/services/request/testing'
import { sendRequest } from '@/shell/http'
import { store } from '@/store'
import MobileChange from './MobileChange.vue'

vi.mock('@/shell/http')
vi.mock('@/services/tracking/autoTrack')

const [current, wanted] = ['13800200001', '13900000001']
const send = vi.fn()
const change = vi.fn()
const detail = vi.fn()
/**
 * Numbers the pictures, so that the key in a request tells which picture its code belongs to.
 */
let pictures = 0

beforeEach(() => {
  pictures = 0
  send.mockReset()
  change.mockReset()
  // Unless a test says otherwise, the profile already has the new number, as after a change that
  // went through.
  detail.mockReset().mockReturnValue({ data: { mobile: wanted } })
  const answers: Answers = {
    '/sms/captcha': () => ({ data: { blob: 'data:,', key: `key ${++pictures}` } }),
    '/sms/send': ({ data }) => send(data),
    '/user/edit/mobile': ({ data }) => change(data),
    '/v2/user/detail': () => detail(),
  }
  vi.mocked(sendRequest).mockImplementation(serverWith(answers))
})

async function open() {
  const wrapper = mount(MobileChange)
  // The dialog is opened from outside by its own method, which takes the number that the member
  // has now.
  wrapper.vm.open(current)
  await flushPromises()
  const fill = (label: string, text: string) => wrapper.get(`[aria-label="${label}"]`).setValue(text)
  const press = async (text: string) => {
    await wrapper.findAll('button').find((button) => button.text() === text)!.trigger('click')
    await flushPromises()
  }
  return { wrapper, fill, press }
}

it('asks for a code only with a whole number, and for another picture after a refusal', async () => {
  const { wrapper, fill, press } = await open()
  await fill('图形验证码', '12')
  // The first number has ten digits, one too few; the second has eleven but begins with 2.
  for (const mobile of ['1390000000', '23900000001']) {
    await fill('手机号', mobile)
    await press('发送验证码')
  }
  expect(send).not.toHaveBeenCalled()

  await fill('手机号', wanted)
  send.mockReturnValueOnce({ code: 400 })
  await press('发送验证码')
  // The typed picture code is emptied after the refusal, since it belonged to the picture before.
  expect(wrapper.get<HTMLInputElement>('[aria-label="图形验证码"]').element.value).toBe('')
  await fill('图形验证码', '34')
  await press('发送验证码')
  // "key 1" came with the opening and "key 2" after the refusal, so a new picture was fetched and
  // its key used.
  expect(send).toHaveBeenLastCalledWith({ type: 5, mobile: wanted, img_code: '34', img_key: 'key 2' })
  expect(wrapper.text()).toContain('60s')
})

it('tells the new number to the form and to the store, which sends later codes there', async () => {
  store.commit('user/SET_PROFILE', { mobile: current })
  const { wrapper, fill, press } = await open()
  await fill('手机号', wanted)
  await press('修改号码')
  // Without a code from the message nothing is sent.
  expect(change).not.toHaveBeenCalled()
  await fill('验证码', '123456')
  await press('修改号码')
  expect(change).toHaveBeenCalledExactlyOnceWith({ mobile: wanted, code: '123456' })
  // One event with one argument, hence the nested arrays.
  expect(wrapper.emitted('changed')).toEqual([[wanted]])
  expect(store.state.user.profile?.mobile).toBe(wanted)
})

const refusal = { code: 400, message: '验证码错误' }

// The columns are the name, the answer to the change, the profile read after it, and the toast.
// The same refusal ends as a success when the profile has the new number and as "验证码错误" when it
// has the old one. If the profile can't be read either, the toast leaves the outcome open.
it.each([
  ['lost, and the number is new', answerLost(), { data: { mobile: wanted } }, '修改号码成功'],
  ['a refusal because it is done already', refusal, { data: { mobile: wanted } }, '修改号码成功'],
  ['lost, and the number is the old one', answerLost(), { data: { mobile: current } }, '请求失败'],
  ['a refusal', refusal, { data: { mobile: current } }, '验证码错误'],
  ['lost, and nobody can tell', answerLost(), { code: 400 }, '手机号可能已更换，请稍后在个人资料中确认'],
])('says by the profile what became of a change whose answer is %s', async (_, answer, profile, said) => {
  const tell = vi.spyOn(feedback, 'toast')
  change.mockReturnValue(answer)
  detail.mockReturnValue(profile)
  const { wrapper, fill, press } = await open()
  await fill('手机号', wanted)
  await fill('验证码', '123456')
  await press('修改号码')
  expect(tell).toHaveBeenCalledExactlyOnceWith(said)
  // `emitted` gives undefined for an event that never came, so the form hears of the number in the
  // successful cases alone.
  expect(wrapper.emitted('changed')).toEqual(said === '修改号码成功' ? [[wanted]] : undefined)
})
