import { flushPromises } from '@vue/test-utils'
import { ref } from 'vue'
import { beforeEach, expect, it, vi, type MockInstance } from 'vitest'
import { feedback } from '@/services/feedback/feedback'
import { currentMemberId } from '@/services/profile/memberId'
import { entryRoute } from '@/services/routes'
import { emit } from '@/shell/events'
import { pressBack, pushPage, topPage } from '@/shell/pages/stack'
import { memoryHistory, openPages } from '@/shell/pages/testing'
import { store } from '@/store'
import { useTypedForm } from './useTypedForm'

const [isChanged, isSending, isOpen] = [ref(true), ref(false), ref(true)]
let gate: ReturnType<typeof useTypedForm>
let ask: MockInstance<typeof feedback.confirm>

const signIn = async (userId: string) => {
  await store.dispatch('session/completeLogin', { accessToken: 't', userId })
  await flushPromises()
}
const endSession = () => store.dispatch('session/clear')

const form = {
  setup() {
    gate = useTypedForm(isChanged, isSending, undefined, isOpen)
    return () => null
  },
}
const blank = () => null

async function open({ stack = ['/below', '/form'], tabs = [] as string[] } = {}): Promise<void> {
  const pages = { [entryRoute]: blank, below: blank, form, other: form }
  await openPages(pages, { history: memoryHistory(stack), tabs, viewer: currentMemberId })
}

beforeEach(async () => {
  ask = vi.spyOn(feedback, 'confirm').mockResolvedValue(false)
  isChanged.value = true
  isSending.value = false
  isOpen.value = true
  await signIn('1')
  await open()
})

/** Whether the app may be loaded anew. */
async function release(): Promise<boolean> {
  const tasks: Promise<unknown>[] = []
  emit('app.renewing', tasks)
  return Promise.all(tasks).then(
    () => true,
    () => false,
  )
}

it('is held while it is sent, and asks before a back press loses what was refused', async () => {
  isSending.value = true
  await pressBack()
  expect([topPage()?.route, ask.mock.calls.length]).toEqual(['form', 0])

  isSending.value = false
  await pressBack()
  expect([topPage()?.route, ask.mock.calls.length]).toEqual(['form', 1])
})

it('lets a release load the app anew only when nothing is lost, or the member agrees for all forms at once', async () => {
  isSending.value = true
  expect(await release()).toBe(false)
  expect(ask).not.toHaveBeenCalled()

  isSending.value = false
  await pushPage('/other')
  expect(await release()).toBe(false)
  expect(ask).toHaveBeenCalledOnce()
  ask.mockResolvedValue(true)
  expect(await release()).toBe(true)
  expect(ask).toHaveBeenCalledTimes(2)

  isChanged.value = false
  expect(await release()).toBe(true)
  expect(ask).toHaveBeenCalledTimes(2)
})

it('asks each time to sign in when the session was lost, and goes on for the same member', async () => {
  for (const _ of ['lost with the first call', 'sent again by a guest']) {
    isSending.value = true
    await endSession()
    isSending.value = false
    await flushPromises()
    expect(gate.showLoginPopup.value).toBe(true)
    gate.showLoginPopup.value = false
  }
  await signIn('1')
  expect(topPage()?.route).toBe('form')
})

it("keeps a member's words on a tab page from whoever else signs in, also on a page above", async () => {
  await open({ stack: ['/form'], tabs: ['form'] })
  await endSession()
  await pushPage('/other')
  await signIn('2')
  expect(topPage()?.route).toBe('other')
  isChanged.value = false
  await pressBack()
  await flushPromises()
  expect(topPage()?.route).toBe(entryRoute)
})

it("is nobody's while it is closed: whoever signs in then can open it", async () => {
  await open({ stack: ['/form'], tabs: ['form'] })
  isOpen.value = false
  await endSession()
  await signIn('2')
  expect(topPage()?.route).toBe('form')

  isOpen.value = true
  await endSession()
  await signIn('2')
  expect(topPage()?.route).toBe('form')
  await endSession()
  await signIn('1')
  await flushPromises()
  expect(topPage()?.route).toBe(entryRoute)
})

it("goes on with a guest's words as those of the member who signs in", async () => {
  await endSession()
  await pushPage('/other')
  await signIn('2')
  expect(topPage()?.route).toBe('other')
  isSending.value = true
  isSending.value = false
  await flushPromises()
  expect(gate.showLoginPopup.value).toBe(false)
})
