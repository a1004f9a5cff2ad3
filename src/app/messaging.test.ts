import { flushPromises } from '@vue/test-utils'
import { reactive, watch } from 'vue'
import { afterEach, expect, it, vi } from 'vitest'
import { memberServices } from '@/services/memberServices'
import { emit } from '@/shell/events'
import { tellFirstPage } from '@/shell/opening'
import { toastState } from '@/shell/toast'
import { store } from '@/store'
import { connectMessaging } from './messaging'

const chats = reactive({
  ready: false,
  login: async () => void (chats.ready = true),
  logout: async () => void (chats.ready = false),
  unreadParts: () => ({ im: chats.ready ? 3 : 0 }),
  openDirectChat: async () => '8',
})
const loadChats = vi.fn(() => ({ imService: chats }))
vi.mock('@/services/im', () => loadChats())

afterEach(() => {
  vi.useRealTimers()
})

it("loads the chat's code for members alone: when they open one, else once their first page stands", async () => {
  vi.useFakeTimers()
  vi.spyOn(console, 'error').mockReturnValue()
  connectMessaging()
  const { imService } = memberServices
  const counts: number[] = []
  watch(() => imService.unreadParts().im, (im) => counts.push(im), { flush: 'sync' })

  emit('app.networkReady')
  await imService.logout()
  await flushPromises()
  expect(loadChats).not.toHaveBeenCalled()

  await store.dispatch('session/completeLogin', { accessToken: 'a', userId: '7' })
  emit('app.networkReady')
  await flushPromises()
  expect(loadChats).not.toHaveBeenCalled()

  const fail = () => {
    throw new Error('offline')
  }
  loadChats.mockImplementationOnce(fail).mockImplementationOnce(fail)
  expect(await imService.openDirectChat({ userId: 8 }, { silent: true })).toBeNull()
  expect(toastState.toast.value).toBeUndefined()
  expect(await imService.openDirectChat({ userId: 8 })).toBeNull()
  expect(toastState.toast.value?.text).toBe('聊天服务暂不可用')
  expect(await imService.openDirectChat({ userId: 8 })).toBe('8')

  expect([imService.ready, counts]).toEqual([false, []])
  void tellFirstPage()
  await vi.runAllTimersAsync()
  expect([imService.ready, counts]).toEqual([true, [3]])
})

it('ends the sign-in of an earlier run once the first page stands', async () => {
  vi.resetModules()
  localStorage.clear()
  vi.useFakeTimers()
  const { connectMessaging } = await import('./messaging')
  const { memberServices } = await import('@/services/memberServices')
  const logout = vi.spyOn(chats, 'logout')
  connectMessaging()
  await memberServices.imService.logout()
  await vi.runAllTimersAsync()
  expect(logout).not.toHaveBeenCalled()
  const { tellFirstPage } = await import('@/shell/opening')
  void tellFirstPage()
  await vi.runAllTimersAsync()
  expect(logout).toHaveBeenCalledOnce()
})

it('counts what is unread as soon as a page has signed in to the chat by itself', async () => {
  vi.resetModules()
  const { connectMessaging } = await import('./messaging')
  const { memberServices } = await import('@/services/memberServices')
  const { emit } = await import('@/shell/events')
  connectMessaging()
  chats.ready = true
  emit('im.ready')
  await vi.waitFor(() => expect(memberServices.imService.unreadParts()).toEqual({ im: 3 }))
})
