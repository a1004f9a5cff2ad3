import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { store } from '@/store'
import { imService } from '.'
import { enterApp, expireToken, fakeChat } from './testing'

vi.mock('@/chat', async (original) => ({
  ...(await original<object>()),
  chat: (await import('./testing')).fakeChat,
}))

const { login, logout, state } = imService
const { conversations, identity } = fakeChat
const cancelled = { name: 'ImLoginCancelledError' }

/** A step of the chat that ends when the test wants it. */
function held<T>(result: T) {
  let end = (): void => {}
  const step = new Promise<T>((resolve) => (end = () => resolve(result)))
  return { step, end }
}

/** The first sign-in, with its answer still to come. */
function slowSignIn(token: string) {
  const { step, end } = held({ token, expiresAt: Infinity })
  vi.spyOn(fakeChat, 'signIn').mockReturnValueOnce(step)
  return end
}

beforeEach(async () => {
  vi.useFakeTimers()
  vi.spyOn(console, 'error').mockReturnValue()
  await logout()
  await enterApp('7')
})
afterEach(() => {
  vi.useRealTimers()
})

describe('a sign-in', () => {
  it('is shared by all who ask, of whom some wait for the list too', async () => {
    const list = held(undefined)
    vi.spyOn(conversations, 'loadMore').mockReturnValueOnce(list.step)
    const signIn = vi.spyOn(fakeChat, 'signIn')
    const complete = login()
    await login({ force: true, waitForSync: false })
    expect(state).toMatchObject({ ready: true, loggingIn: true, businessUserId: '7' })
    list.end()
    await complete
    await login()
    expect(state.loggingIn).toBe(false)
    expect(signIn.mock.calls).toMatchObject([[{ token: 'of 7', authorization: 'Bearer of 7', user_id: '7' }]])
  })

  it.each([
    ['token', async () => ({ token: '7', expiresAt: Infinity })],
    ['refusal', () => Promise.reject(new Error('登录状态已失效'))],
  ])('ends with a sign-out, whose late %s is of no interest', async (_, answer) => {
    const asked = held(undefined)
    vi.spyOn(fakeChat, 'signIn').mockImplementationOnce(() => asked.step.then(answer))
    const signIn = expect(login()).rejects.toMatchObject(cancelled)
    await store.dispatch('session/clear')
    await logout()
    asked.end()
    await signIn
    expect([identity.stored().token, state]).toMatchObject(['', { ready: false, loggingIn: false, error: null }])
  })

  it.each(['before', 'after'])('of another member counts when the first one is answered %s it', async (order) => {
    const answer = slowSignIn('7')
    const first = expect(login()).rejects.toMatchObject(cancelled)
    await enterApp('8')
    if (order === 'before') answer()
    await login({ force: true })
    answer()
    await first
    expect([identity.stored().token, state]).toMatchObject(['8', { ready: true, businessUserId: '8', error: null }])
  })

  it('goes on without data that does not come', async () => {
    vi.spyOn(fakeChat, 'whenLoaded').mockReturnValue(new Promise(() => {}))
    const signIn = login()
    await vi.advanceTimersByTimeAsync(7999)
    expect(state.ready).toBe(false)
    await vi.advanceTimersByTimeAsync(1)
    await signIn
    expect(state.ready).toBe(true)
  })

  it('is tried again with a token that was renewed meanwhile, and with no other', async () => {
    const refusal = new Error('令牌已失效')
    const signIn = vi.spyOn(fakeChat, 'signIn').mockRejectedValue(refusal)
    await expect(login()).rejects.toBe(refusal)
    expect([signIn.mock.calls.length, state]).toMatchObject([1, { ready: false, loggingIn: false, error: refusal }])

    signIn.mockImplementationOnce(async () => {
      store.commit('session/SET_ACCESS_TOKEN', { accessToken: 'renewed' })
      signIn.mockRestore()
      throw refusal
    })
    await login()
    expect(state).toMatchObject({ ready: true, error: null })
  })

  it('is tried again by itself, as long as its member stays', async () => {
    const signIn = vi.spyOn(fakeChat, 'signIn').mockRejectedValueOnce(new Error('offline'))
    await expect(login()).rejects.toThrow('offline')
    await vi.advanceTimersByTimeAsync(20_000)
    expect(state).toMatchObject({ ready: true, error: null })

    const reset = vi.spyOn(conversations, 'reset')
    signIn.mockRejectedValueOnce(new Error('offline'))
    await expect(login({ force: true })).rejects.toThrow('offline')
    await vi.advanceTimersByTimeAsync(20_000)
    expect([state.ready, reset.mock.calls.length]).toEqual([true, 0])

    signIn.mockRejectedValueOnce(new Error('offline'))
    await expect(login({ force: true })).rejects.toThrow('offline')
    await store.dispatch('session/clear')
    await logout()
    await vi.advanceTimersByTimeAsync(20_000)
    expect([signIn.mock.calls.length, state.error]).toEqual([5, null])
  })

  it('follows when the token has expired, and leaves the list as it is', async () => {
    await login()
    const reset = vi.spyOn(conversations, 'reset')
    const signIn = vi.spyOn(fakeChat, 'signIn')
    expireToken()
    await vi.advanceTimersByTimeAsync(0)
    expect([signIn.mock.calls.length, reset.mock.calls.length, state.loggingIn]).toEqual([1, 0, false])
    await store.dispatch('session/clear')
    expireToken()
    await vi.advanceTimersByTimeAsync(0)
    expect(signIn).toHaveBeenCalledOnce()
  })
})

describe('a sign-out', () => {
  it.each([
    ['a live', 60_000, ['stored']],
    ['an expired', -1, []],
  ])('tells the cloud of %s token', async (_, lifetime, expected) => {
    identity.store({ token: 'stored', expiresAt: Date.now() + lifetime })
    const told: string[] = []
    vi.spyOn(fakeChat, 'signOutDevice').mockImplementation(async () => void told.push(identity.stored().token))
    await logout()
    expect([told, identity.stored().token]).toEqual([expected, ''])
  })

  it('waits three seconds for the cloud, and takes no token of a newer sign-in', async () => {
    await login()
    vi.spyOn(fakeChat, 'signOutDevice').mockReturnValue(new Promise(() => {}))
    let isOut = false
    void logout().then(() => (isOut = true))
    await enterApp('8')
    await login()
    await vi.advanceTimersByTimeAsync(2999)
    expect(isOut).toBe(false)
    await vi.advanceTimersByTimeAsync(1)
    expect([isOut, identity.stored().token, state.ready]).toEqual([true, '8', true])
  })
})

it('counts unread messages for signed-in members only', async () => {
  fakeChat.state.unreadCount = 3
  expect(imService.unreadParts()).toEqual({ im: 0 })
  await login()
  expect(imService.unreadParts()).toEqual({ im: 3 })
})
