import { flushPromises } from '@vue/test-utils'
import { effectScope, h, ref, type Ref } from 'vue'
import { beforeEach, expect, it, vi } from 'vitest'
import { feedback } from '@/services/feedback/feedback'
import { hasOneClickSignIn } from '@/shell/host/signIn'
import { sendRequest } from '@/shell/http'
import { pageStack, pressBack, pushPage, topPage } from '@/shell/pages/stack'
import { openPages, type TestPages } from '@/shell/pages/testing'
import { store } from '@/store'
import AppLoginPopup from './AppLoginPopup.vue'

vi.mock('@/shell/http')
vi.mock('@/services/tracking/autoTrack')
vi.mock('@/shell/host/signIn', async (original) => ({
  ...(await original<object>()),
  hasOneClickSignIn: vi.fn(() => true),
}))

const transport = vi.mocked(sendRequest)
const onSuccess = vi.fn()
let isOpen: Ref<boolean>
let pages: TestPages
let stayOnPage: boolean

beforeEach(async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {})
  stayOnPage = false
  onSuccess.mockReset()
  serve({ code: 200, data: { access_token: 't', user_id: 7 } })
  await store.dispatch('session/clear')
  const asking = {
    setup() {
      const isAsked = (isOpen = ref(false))
      return () =>
        h(AppLoginPopup, {
          'modelValue': isAsked.value,
          'onUpdate:modelValue': (value) => (isAsked.value = value),
          'redirect': '/asking',
          stayOnPage,
          onSuccess,
        })
    },
  }
  pages = await openPages({ 'pages/index/index': () => null, asking })
  await pushPage('/asking')
})

/** What the server answers to sign-ins; everything else goes well. */
function serve(...signIns: object[]): void {
  transport.mockImplementation(async ({ url }) => {
    const data = url.endsWith('/v2/auth/login') && (signIns.length > 1 ? signIns.shift() : signIns[0])
    return { statusCode: 200, data: data || { code: 200, data: {} }, headers: {} }
  })
}

async function press(text: string): Promise<void> {
  const buttons = pages.wrapper.findAll('button').filter((button) => button.text() === text)
  await buttons.at(-1)!.trigger('click')
  await flushPromises()
}

async function fillIn(): Promise<void> {
  for (const [field, value] of [['手机号', '13800200001'], ['验证码', '123456']] as const) {
    const inputs = pages.wrapper.findAll(`input[aria-label="${field}"]`)
    await inputs.at(-1)!.setValue(value)
  }
}

async function signIn(): Promise<void> {
  isOpen.value = true
  await flushPromises()
  await press('使用短信验证码登录')
  await fillIn()
  await press('登录')
  await press('确认')
  await flushPromises()
}

it('tells the page that asked once, though the app was opened anew meanwhile', async () => {
  const asked = pageStack.levels.at(-1)
  await signIn()
  expect(pageStack.levels.map(({ url }) => url)).toEqual(['/asking?fromLogin=true'])
  expect(pageStack.levels.at(-1)).not.toBe(asked)
  expect(onSuccess).toHaveBeenCalledOnce()
  expect(onSuccess.mock.lastCall![0]).toMatchObject({ userId: '7', loginProvider: 'phone' })
})

it('tells it once after a phone binding too', async () => {
  serve({ code: 405, message: '请先绑定手机号码' }, { code: 200, data: { access_token: 't' } })
  await signIn()
  expect(onSuccess).not.toHaveBeenCalled()
  await fillIn()
  await press('绑定手机号码')
  await flushPromises()
  expect(pageStack.levels.map(({ url }) => url)).toEqual(['/asking?fromLogin=true'])
  expect(onSuccess).toHaveBeenCalledOnce()
})

it('leaves the page open that is to stay', async () => {
  stayOnPage = true
  await signIn()
  expect(pageStack.levels).toHaveLength(2)
  expect(isOpen.value).toBe(false)
})

it('closes by a back press that a form under it would take as well', async () => {
  const formBelow = vi.fn(() => true)
  effectScope().run(() => topPage()!.on('backPress', formBelow))
  isOpen.value = true
  await flushPromises()
  await pressBack()
  await flushPromises()
  expect(isOpen.value).toBe(false)
  expect(formBelow).not.toHaveBeenCalled()
})

it.each([
  ['closes when the session is back that was being restored', flushPromises],
  ['does not stay when that happens first', () => {}],
])('%s', async (_case, open) => {
  store.commit('session/SET_SESSION', { accessToken: 'a', status: 'restoring' })
  isOpen.value = true
  await open()
  store.commit('session/SET_STATUS', 'authenticated')
  await flushPromises()
  expect(isOpen.value).toBe(false)
})

it('asks for a code at once where no carrier can vouch for the number', async () => {
  vi.mocked(hasOneClickSignIn).mockReturnValueOnce(false)
  await pushPage('/asking')
  isOpen.value = true
  await flushPromises()
  expect(pages.wrapper.text()).not.toContain('一键登录')
  await fillIn()
})

it('offers the other ways at once to somebody who asks the carrier for them', async () => {
  const toast = vi.spyOn(feedback, 'toast')
  const signIn = () => Promise.reject({ errCode: 30002 })
  vi.stubGlobal('hostServices', { oneClickSignIn: { preLogin: async () => {}, signIn, close: async () => {} } })
  isOpen.value = true
  await flushPromises()
  await press('一键登录')
  await press('确认')
  await fillIn()
  expect(isOpen.value).toBe(true)
  expect(toast).not.toHaveBeenCalled()
})
