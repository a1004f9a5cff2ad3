/*
 * Runs the settings page on a stack above a home page, with a table of answers in place of the
 * server. A test calls `open`, which signs a member or a guest in, sets the answers and returns
 * helpers that find buttons and switches by their text. The outcome is then read from the
 * switches, the requests sent, the toasts in `said`, the phone's storage and the page on top. The
 * store, the storage and the kept forms are shared by the tests, so what these change is put back
 * before each one.
 */
import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { feedback } from '@/services/feedback/feedback'
import { reminderStorageKey } from '@/services/notices/reminders'
import { answerLost, type Answers, serverWith } from '@/services/request/testing'
import { sessionService } from '@/services/session'
import { storage } from '@/services/storage'
import { sendRequest } from '@/shell/http'
import { pressBack, pushPage, topPage } from '@/shell/pages/stack'
import { openPages } from '@/shell/pages/testing'
import { store } from '@/store'
import Settings from './index.vue'

vi.mock('@/services/tracking/autoTrack')
vi.mock('@/shell/http')

const home = 'pages/index/index'
const refused = () => ({ code: 400, message: '不行' })
let said: string[]

/** Kept forms: one of the member, and one of somebody else. */
const forms = ['form 7 /add', 'form 77 /add']

beforeEach(() => {
  vi.restoreAllMocks()
  // Signing out or closing the account removes the form of member 7, so both are written anew. The
  // id 77 begins with 7 and would be lost to a match by prefix.
  for (const form of forms) sessionStorage.setItem(form, '{}')
  said = []
  store.commit('user/RESET')
  // Reasons of failed calls arrive here too: the message of `refused` is expected in `said`. The
  // callback reads the variable when it is called, so it fills the array of the current test.
  vi.spyOn(feedback, 'toast').mockImplementation((text) => void said.push(text))
  vi.spyOn(sessionService, 'clear').mockResolvedValue()
  // Choices kept on the phone would otherwise reach the next test, such as the reminders that one
  // test turns off for member 7.
  for (const key of ['teenMode', reminderStorageKey('7')]) storage.remove(key)
})

async function open(answers: Answers = {}, userId = '7') {
  await store.dispatch('session/completeLogin', { accessToken: userId && 'token', userId })
  // Comes after the sign-in, so that `sent` doesn't count requests which the sign-in may have
  // made.
  vi.mocked(sendRequest).mockReset().mockImplementation(serverWith(answers))
  const { wrapper } = await openPages({ [home]: () => null, settings: Settings })
  await pushPage('/settings')
  await flushPromises()
  // The bodies of the requests whose address ends with the path, oldest first. The inner array
  // lets flatMap drop the other requests.
  const sent = (path: string) =>
    vi.mocked(sendRequest).mock.calls.flatMap(([{ url, data }]) => (url.endsWith(path) ? [data] : []))
  const row = (label: string) => wrapper.findAll('label').find((one) => one.text() === label)!.get('[role=switch]')
  const isOn = (label: string) => row(label).attributes('aria-checked') === 'true'
  const press = async (text: string) => {
    // The text has to match as a whole, so "退出" doesn't find "退出登录". Of several equal buttons the
    // last one is pressed.
    await wrapper.findAll('button').findLast((button) => button.text() === text)!.trigger('click')
    await flushPromises()
  }
  const turn = async (label: string) => {
    await row(label).trigger('click')
    await flushPromises()
  }
  return { wrapper, sent, row, isOn, press, turn }
}

it('puts the recommendations back when the server refuses the change', async () => {
  const { isOn, turn, sent } = await open({
    '/user/config/data': () => ({ data: { value: '1' } }),
    '/user/config/setConfig': refused,
  })
  const label = '开启个性化内容推荐'
  expect(isOn(label)).toBe(true)
  await turn(label)
  // The request with "0" shows that the change was tried, so the switch is on again because it was
  // put back, not because nothing happened.
  expect([isOn(label), said, sent('setConfig')]).toEqual([true, ['不行'], [{ key: 'recommendContent', value: '0' }]])
})

it('shows what a member wants whose id becomes known late', async () => {
  const { isOn } = await open({ '/user/config/data': () => ({ data: { value: '1' } }) }, '')
  // Until now there is no id to read the choices for, and the recommendations begin as off. The
  // new id sets off the watch in usePreferences, which reads the phone and the server again.
  store.commit('user/SET_PROFILE', { id: 7 })
  await flushPromises()
  expect([isOn('开启个性化内容推荐'), isOn('社交订阅提醒')]).toEqual([true, true])
})

it('keeps reminders for each member, and for no guest', async () => {
  const label = '社交订阅提醒'
  const { isOn, turn } = await open()
  expect(isOn(label)).toBe(true)
  await turn(label)
  expect([isOn(label), storage.get(reminderStorageKey('7'))]).toEqual([false, false])
  const guest = await open({}, '')
  // A bare attribute reads as an empty text, so the switch of a guest is both off and disabled.
  expect([guest.isOn(label), guest.row(label).attributes('disabled')]).toEqual([false, ''])
  expect(guest.wrapper.text()).not.toContain('退出登录')
})

it('ends the teen mode only by a code that was sent to the number that the member has now', async () => {
  // The store still has the old number while the server already answers with the new one. The
  // requests below must carry the number from the server.
  store.commit('user/SET_PROFILE', { mobile: '13800200001' })
  const check = vi.fn(refused)
  const { wrapper, isOn, press, turn, sent } = await open({
    '/v2/user/detail': () => ({ data: { mobile: '13900000001' } }),
    '/sms/captcha': () => ({ data: { blob: 'data:,', key: 'k' } }),
    '/sms/check': check,
  })
  const label = '青少年模式'
  await turn(label)
  expect([isOn(label), storage.get('teenMode')]).toEqual([true, true])

  await turn(label)
  await press('确认关闭')
  // Without a code the confirmation must not reach the server at all.
  expect(check).not.toHaveBeenCalled()
  await wrapper.get('[aria-label="图形验证码"]').setValue('12')
  await press('发送验证码')
  expect(sent('/sms/send')).toEqual([{ type: 6, mobile: '13900000001', img_code: '12', img_key: 'k' }])
  await wrapper.get('[aria-label="验证码"]').setValue('123456')
  await press('确认关闭')
  // A refused code leaves the mode on, both on the page and on the phone.
  expect([isOn(label), storage.get('teenMode'), said.at(-1)]).toEqual([true, true, '不行'])

  // An answer without a code counts as success. The cast is needed because the mock has taken its
  // type from `refused`.
  check.mockReturnValue({} as never)
  await press('确认关闭')
  expect(sent('/sms/check').at(-1)).toEqual({ type: 6, mobile: '13900000001', code: '123456' })
  expect([isOn(label), storage.get('teenMode')]).toEqual([false, false])
})

it('says so when the phone is too full to keep a choice', async () => {
  const { isOn, turn } = await open()
  // Stands for a full phone: each of the three switches below has to write before it can change.
  vi.spyOn(storage, 'set').mockImplementation(() => {
    throw new Error('手机存储空间不足，请清理后重试')
  })
  for (const label of ['青少年模式', '已授权AI服务', '社交订阅提醒']) {
    // The switches don't begin alike: teen mode is off and the reminders are on. So each one is
    // compared with its own earlier state, and `pop` takes its toast away from the next round.
    const before = isOn(label)
    await turn(label)
    expect([isOn(label), said.pop()]).toEqual([before, '手机存储空间不足，请清理后重试'])
  }
})

it('asks before it ends what is being published, and says when the member is out', async () => {
  const { wrapper, press } = await open()
  await press('退出登录')
  expect(wrapper.text()).not.toContain('停止发布')
  // The upload begins while the question is already open, so its text has to follow the store.
  store.commit('publish/START_UPLOAD', { preview: '', task: { type: 'goods', place: '@1', draft: {} } })
  await flushPromises()
  expect(wrapper.text()).toContain('正在发布的商品将停止发布。')
  await press('退出')
  // openSignedOutHome passes the number 1, which the page's query gives back as text.
  expect(topPage()).toMatchObject({ route: home, query: { signedOut: '1' } })
  expect([said, store.state.publish.isUploading]).toEqual([['已退出登录'], false])
  expect(Object.keys(sessionStorage)).toEqual(['form 77 /add'])
})

// The columns are the name, the answer to the closing, the answer to a renewal of the session, and
// the page on top at the end. When the first answer is lost, the renewal decides: 401 means that
// the account is gone, a new token that it lives on.
it.each([
  ['closes the account', {}, {}, home],
  ['keeps an account that the server keeps', refused(), {}, 'settings'],
  ['takes an account for closed when only the answer was lost', answerLost(), { code: 401 }, home],
  ['keeps an account whose session goes on', answerLost(), { data: { access_token: 'new' } }, 'settings'],
])('%s', async (_, answer, renewal, route) => {
  storage.set('notification:notices:7', {})
  const { press } = await open({ '/user/cancel': () => answer, '/v2/auth/refresh': () => renewal })
  await press('更多设置')
  await press('注销账号')
  await press('注销')
  expect(topPage()?.route).toBe(route)
  const isClosed = route === home
  expect(vi.mocked(sessionService.clear).mock.calls.length).toBe(isClosed ? 1 : 0)
  // The key names member 7, so it goes with a closed account and has to stay when the account
  // does.
  expect(storage.has('notification:notices:7')).toBe(!isClosed)
  expect(Object.keys(sessionStorage)).toHaveLength(isClosed ? 1 : 2)
})

// With `update_type` 1 the dialog offers no "暂不更新", and two back presses leave the member on the
// settings page. Without it the first press ends on settings and the second on home.
it.each([
  [{ update_type: 1 }, true],
  [{}, false],
])('an update with %j holds the member: %s', async (more, isForced) => {
  const { wrapper, press } = await open({ '/config/app/link': () => ({ data: { version: 90_000, ...more } }) })
  expect(wrapper.find('[aria-label="有新版本"]').exists()).toBe(true)
  await press('检测新版本')
  expect(wrapper.text().includes('暂不更新')).toBe(!isForced)
  // The first press closes the dialog, the next one the page.
  for (const route of ['settings', isForced ? 'settings' : home]) {
    await pressBack()
    await flushPromises()
    expect(topPage()?.route).toBe(route)
  }
})
