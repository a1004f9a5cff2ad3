import { flushPromises } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { ShellError } from '@/shell/errors'
import type { HttpRequest } from '@/shell/http'
// Each test opens an app of its own; the first load, which takes longest, happens here.
import './lifecycle'
import { publishDraftKey } from './publish/drafts'
import type { ApiResult } from './request/client'
import { serverWith, type Answers } from './request/testing'
import { storage, storageKeys } from './storage'

const transport = vi.hoisted(() => vi.fn<(request: HttpRequest) => Promise<unknown>>())
vi.mock('@/shell/http', () => ({ sendRequest: transport }))
vi.mock('@/shell/opening', () => ({ firstPageShown: Promise.resolve(), opening: Promise.resolve() }))

const minute = 60_000
const session = { accessToken: 'a', userId: '7', status: 'authenticated' }
const memberServer: Answers = {
  '/v2/user/detail': () => ({ data: { id: 7 } }),
  '/v2/auth/refresh': () => ({ data: { access_token: 'renewed', expire_in: 7200 } }),
}

/** An app that has just been opened, with a session on the phone. */
async function openApp(stored: object = session) {
  storage.set(storageKeys.persistedStore, { session: stored })
  vi.resetModules()
  const [lifecycle, { store }, { setPhone }, { memberServices }, { on }, { sessionService }] =
    await Promise.all([
      import('./lifecycle'),
      import('@/store'),
      import('@/shell/phone'),
      import('./memberServices'),
      import('@/shell/events'),
      import('./session'),
    ])
  const chats = vi.spyOn(memberServices.imService, 'login')
  const online = vi.fn()
  on('app.networkReady', online)
  return { ...lifecycle, store, setPhone, sessionService, chats, online }
}

async function settle(milliseconds = 0): Promise<void> {
  await vi.advanceTimersByTimeAsync(milliseconds)
  await flushPromises()
}

const callsOf = (path: string) =>
  transport.mock.calls.filter(([{ url }]) => url === `/front${path}`).length
const recorded = () =>
  transport.mock.calls.flatMap(([{ url, data }]) =>
    /\/(user|tourist)\/data$/.test(url) ? (data as { action: string }).action : [],
  )

beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(console, 'info').mockReturnValue()
  localStorage.clear()
  sessionStorage.clear()
  transport.mockReset().mockImplementation(serverWith(memberServer))
})
afterEach(() => {
  vi.useRealTimers()
})

it('starts once for all who wait for it, with the member and their services', async () => {
  const app = await openApp()
  const [first, second] = [app.bootstrapApp(), app.bootstrapApp()]
  await settle()
  expect(await first).toBe(await second)
  expect(await first).toMatchObject({ session: { authenticated: true } })
  expect(app.store.state.app.bootstrapped).toBe(true)
  expect(app.chats).toHaveBeenCalledOnce()
  expect(recorded()).toEqual(['应用启动'])
})

it.each([
  ['opens it again', session, undefined],
  ['signs in again', {}, { data: { access_token: 'a' } }],
])('shows as failed what was on its way when it ended, once its member %s', async (_, stored, answer) => {
  storage.set(publishDraftKey(7, 'dynamic', '@1'), { draft: { content: '早安' }, files: [] })
  const app = await openApp(stored)
  await app.bootstrapApp()
  if (answer) await app.sessionService.completeLogin(answer as ApiResult, 'phone')
  await vi.waitFor(() => expect(app.store.state.publish.failedTasks).toMatchObject([{ draft: { content: '早安' } }]))
})

it('goes on showing it while the records come in of a member who has followed another', async () => {
  storage.set(publishDraftKey(7, 'dynamic', '@1'), { draft: { content: '早安' }, files: [] })
  const app = await openApp({ ...session, userId: '8' })
  await app.bootstrapApp()
  await app.sessionService.clear()
  const answerOf = serverWith(memberServer)
  const rest = new Promise((resolve) => setTimeout(resolve, 2000))
  transport.mockImplementation((request) => (/company/.test(request.url) ? rest : answerOf(request)))
  await app.sessionService.completeLogin({ data: { access_token: 'a' } } as ApiResult, 'phone')
  const shown = () => app.store.state.publish.failedTasks
  await vi.waitFor(() => expect(shown()).toHaveLength(1))
  await settle(2000)
  expect([app.store.state.session.userId, shown().length]).toEqual(['7', 1])
})

it('starts anew after a failure', async () => {
  const app = await openApp()
  vi.spyOn(app.sessionService, 'restore').mockRejectedValueOnce(new Error('m'))
  const failure = expect(app.bootstrapApp()).rejects.toThrow('m')
  await settle()
  await failure
  expect(app.store.state.app.bootstrapped).toBe(false)
  void app.onAppShow()
  await settle()
  expect(app.store.state.app.bootstrapped).toBe(true)
})

it('opened offline, has the member back as soon as there is a network', async () => {
  const app = await openApp()
  vi.spyOn(console, 'error').mockReturnValue()
  transport.mockRejectedValue(new ShellError('offline'))
  app.setPhone({ network: 'none' })
  void app.onAppShow()
  await settle(5000)
  expect(app.store.state.app).toMatchObject({ bootstrapped: true, networkType: 'none' })
  await settle(5000)
  expect(app.store.getters['session/authenticated']).toBe(false)
  expect(app.online).not.toHaveBeenCalled()

  transport.mockImplementation(serverWith(memberServer))
  app.setPhone({ network: 'wifi' })
  await settle()
  expect(app.store.getters['session/authenticated']).toBe(true)
  expect(app.chats).toHaveBeenCalledOnce()
  expect(app.online).toHaveBeenCalledOnce()
})

it('tries a session again on which the server gives no verdict, as long as it is in front', async () => {
  const app = await openApp()
  let tries = 0
  const down: Answers = { ...memberServer, '/v2/user/detail': () => (tries++, { code: 502, message: 'Bad Gateway' }) }
  transport.mockImplementation(serverWith(down))
  void app.onAppShow()
  await settle()
  const atStart = tries
  const after = async (milliseconds: number) => {
    await settle(milliseconds)
    return tries - atStart
  }
  expect([await after(4900), await after(100), await after(9900), await after(100)]).toEqual([0, 1, 1, 2])
  expect([await after(59_900), await after(100), await after(minute)]).toEqual([2, 3, 4])

  app.store.commit('app/SET_BACKGROUNDED', true)
  app.onAppHide()
  expect(await after(10 * minute)).toBe(4)
  app.store.commit('app/SET_BACKGROUNDED', false)
  void app.onAppShow()
  transport.mockImplementation(serverWith(memberServer))
  await settle(5000)
  expect(app.store.getters['session/authenticated']).toBe(true)
  expect(app.chats).toHaveBeenCalledOnce()
})

it('knows what another phone has changed as soon as it is in front again', async () => {
  const app = await openApp()
  void app.onAppShow()
  await settle()
  expect(callsOf('/user/company/detail')).toBe(1)

  const answers = { ...memberServer, '/v2/user/detail': () => ({ data: { id: 7, name: '周佳宁' } }) }
  transport.mockImplementation(serverWith(answers))
  app.onAppHide()
  void app.onAppShow()
  await settle()
  expect(app.store.state.user.profile).toMatchObject({ name: '周佳宁' })
  expect(callsOf('/user/company/detail')).toBe(2)
})

it('renews the token in time while it is in front', async () => {
  const app = await openApp({ ...session, expiresAt: Date.now() + 80 * minute })
  void app.onAppShow()
  await settle()
  await settle(29 * minute)
  expect(callsOf('/v2/auth/refresh')).toBe(0)
  await settle(minute)
  expect(callsOf('/v2/auth/refresh')).toBe(1)

  app.store.commit('app/SET_BACKGROUNDED', true)
  app.onAppHide()
  await settle(180 * minute)
  expect(callsOf('/v2/auth/refresh')).toBe(1)

  app.store.commit('app/SET_BACKGROUNDED', false)
  void app.onAppShow()
  await settle()
  expect(callsOf('/v2/auth/refresh')).toBe(2)
  expect(app.store.state.session.accessToken).toBe('renewed')
})

it('can lose a session again once there is a new token', async () => {
  const app = await openApp({})
  const { requestClient } = await import('./request/client')
  void app.bootstrapApp()
  await settle()
  const rearm = vi.spyOn(requestClient, 'resetUnauthorizedState')
  app.store.commit('session/SET_ACCESS_TOKEN', { accessToken: 'new' })
  expect(rearm).toHaveBeenCalledOnce()
  app.store.commit('session/CLEAR_SESSION')
  expect(rearm).toHaveBeenCalledOnce()
})
