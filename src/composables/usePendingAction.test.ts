/*
 * Opens a page that holds actions back until sign-in, and records in steps what ran and in which
 * order: the reading of the lists and the named actions. The session, the steps and the pages are
 * set up anew before each case, because they are shared by the whole module. signIn plays the
 * popup's part, and the steps then tell whether the waiting action ran or was forgotten.
 */
import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { pushPage, relaunchPage, switchTab } from '@/shell/pages/stack'
import { openPages } from '@/shell/pages/testing'
import { store } from '@/store'
import { usePendingAction } from './usePendingAction'

const [feed, other] = ['pages/index/index', 'pages/connect/index']
const steps: string[] = []
const action = (name: string) => () => steps.push(name)
const reload = vi.fn()
let waiting: ReturnType<typeof usePendingAction>

beforeEach(async () => {
  steps.length = 0
  reload.mockReset().mockImplementation(action('lists'))
  await store.dispatch('session/clear')
  // The setup runs when the page is mounted and puts the current case's result into waiting.
  const page = { setup: () => ((waiting = usePendingAction(reload)), () => null) }
  await openPages({ [feed]: page, [other]: () => null, detail: () => null }, { tabs: [feed, other] })
})

/** What the popup does when the sign-in is complete. */
async function signIn(): Promise<void> {
  await store.dispatch('session/completeLogin', { accessToken: 'token', userId: '7' })
  // The popup is hidden before its success is told, so the waiting action has to outlast this
  // change.
  waiting.showLoginPopup.value = false
  await waiting.loginPopup.onSuccess()
}

it('goes on with the newest action, once, after the lists have been read anew', async () => {
  waiting.gate(action('like'))
  waiting.gate(action('chat'))
  expect([waiting.showLoginPopup.value, steps]).toEqual([true, []])
  await signIn()
  // A second success reads the lists again but finds no action left, so 'chat' runs once. 'like'
  // was replaced by it and never runs.
  await waiting.loginPopup.onSuccess()
  expect(steps).toEqual(['lists', 'chat', 'lists'])
})

it('lets members through at once', async () => {
  await signIn()
  waiting.gate(action('like'))
  expect([waiting.showLoginPopup.value, steps]).toEqual([false, ['lists', 'like']])
})

it('acts for a member whose stored session was only late', async () => {
  waiting.gate(action('like'))
  await store.dispatch('session/completeLogin', { accessToken: 'token', userId: '7' })
  // The session is complete by now, so closing the popup runs the action, and without reading the
  // lists.
  waiting.loginPopup.onClose()
  expect(steps).toEqual(['like'])
})

it.each<[string, () => unknown, string[]]>([
  ['closes the popup', () => waiting.loginPopup.onClose(), ['lists']],
  ['goes to another tab', () => switchTab(`/${other}`), ['lists']],
  ['has left the page for good', () => relaunchPage(`/${other}`), []],
])('forgets the action of a guest who %s', async (_, leave, expected) => {
  waiting.gate(action('like'))
  await leave()
  // Lets timers and promises set off by leaving finish before the sign-in. The lists are still
  // read where the page lives on; after a relaunch nothing runs.
  await new Promise((resolve) => setTimeout(resolve))
  await flushPromises()
  await signIn()
  expect(steps).toEqual(expected)
})

it('leaves a page alone that was opened while the lists were read', async () => {
  // The reload opens another page in place of recording 'lists', so empty steps mean that the
  // comment was dropped.
  reload.mockImplementation(() => pushPage('/detail'))
  waiting.gate(action('comment'))
  await signIn()
  expect(steps).toEqual([])
})

it('acts though the lists could not be read', async () => {
  // The failing reload records nothing, so 'like' stands alone.
  reload.mockRejectedValue(new Error('offline'))
  waiting.gate(action('like'))
  await signIn()
  expect(steps).toEqual(['like'])
})
