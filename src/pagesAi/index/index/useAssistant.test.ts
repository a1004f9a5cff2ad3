import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import AppLoginPopup from '@/components/auth/AppLoginPopup.vue'
import { aiConfigApi } from '@/services/ai/api'
import type { ApiResult } from '@/services/request/client'
import { aiPrivacyAgreedKey, storage } from '@/services/storage'
import { backPage, pushPage } from '@/shell/pages/stack'
import { openPages, type TestPages } from '@/shell/pages/testing'
import { store } from '@/store'
import { useAssistant } from './useAssistant'

let page: ReturnType<typeof useAssistant>
let pages: TestPages
const answer = <T>(data: T) => ({ code: 200, data }) as ApiResult<T>
const config = answer<unknown>({ access_token: 'token', bot_id: 'bot' })
const signIn = (userId: string) => store.dispatch('session/completeLogin', { accessToken: userId, userId })

async function signInOnPage(userId: string): Promise<void> {
  await signIn(userId)
  const { onSuccess } = pages.wrapper.getComponent(AppLoginPopup).props() as { onSuccess: () => void }
  onSuccess()
  await flushPromises()
}

beforeEach(async () => {
  vi.spyOn(aiConfigApi, 'token').mockResolvedValue(config)
  vi.spyOn(aiConfigApi, 'tips').mockResolvedValue(answer('你好'))
  storage.set(aiPrivacyAgreedKey, true)
  await signIn('7')
  pages = await openPages({
    assistant: { setup: () => ((page = useAssistant()), () => null) },
    card: { render: () => null },
  })
})

it.each([[undefined], ['true'], [1]])('sends nothing before the member has agreed; %j is no consent', async (stored) => {
  storage.set(aiPrivacyAgreedKey, stored)
  await page.start()
  expect([page.asksForConsent.value, page.assistant.value]).toEqual([true, undefined])
  expect(aiConfigApi.token).not.toHaveBeenCalled()
  await page.agree()
  expect(page.assistant.value).toMatchObject({ greeting: '你好', client: { userId: 'tavlo_7' } })
  expect([page.asksForConsent.value, storage.get(aiPrivacyAgreedKey)]).toEqual([false, true])
})

it('asks no guest to agree', async () => {
  storage.remove(aiPrivacyAgreedKey)
  await page.start()
  await store.dispatch('session/clear')
  expect(page.asksForConsent.value).toBe(false)
})

it('says why there is no connection, and tries again', async () => {
  vi.mocked(aiConfigApi.token).mockResolvedValueOnce(answer({ access_token: 'token' }))
  await page.start()
  expect(page.error.value).toBe('AI 服务配置不完整，请联系管理员检查 Token 与机器人配置')
  await page.connect()
  expect([page.error.value, page.assistant.value?.memberId]).toEqual(['', '7'])
})

it('stays with a member who signs in anew on the page, and begins with the next one', async () => {
  await page.start()
  const { assistant } = page
  const first = assistant.value
  await signInOnPage('7')
  expect(assistant.value).toBe(first)
  await signInOnPage('8')
  expect(assistant.value?.client.userId).toBe('tavlo_8')
})

it('is shown to its member alone, who finds it as it was after signing in again', async () => {
  await page.start()
  const { assistant, isMemberHere } = page
  const first = assistant.value
  expect(isMemberHere.value).toBe(true)
  await store.dispatch('session/clear')
  expect(isMemberHere.value).toBe(false)
  await signIn('8')
  expect(isMemberHere.value).toBe(false)
  await signIn('7')
  expect([isMemberHere.value, assistant.value]).toEqual([true, first])
})

it('is not left to whoever has signed in on a page above', async () => {
  await page.start()
  await pushPage('/card')
  await signIn('8')
  storage.remove(aiPrivacyAgreedKey)
  await backPage()
  expect([page.assistant.value, page.asksForConsent.value]).toEqual([undefined, true])
})

it('drops a connection that comes when its member has left', async () => {
  let connect = (_config: typeof config) => {}
  vi.mocked(aiConfigApi.token).mockReturnValueOnce(new Promise((resolve) => (connect = resolve)))
  const starting = page.start()
  storage.remove(aiPrivacyAgreedKey)
  await signInOnPage('8')
  connect(config)
  await starting
  expect([page.assistant.value, page.isConnecting.value]).toEqual([undefined, false])
})
