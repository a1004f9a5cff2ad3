/*
 * Completes sign-ins on a page stack and checks which pages are open afterwards. The session
 * service is stubbed, so no server answer is needed, and each case begins with the home page
 * alone. Redirects, a change of member, a failed page and a sign-in that stays put are covered.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { handleUnauthorized } from '@/services/lostSession'
import { navigation } from '@/services/navigation'
import { currentMemberId } from '@/services/profile/memberId'
import type { ApiResult } from '@/services/request/client'
import { sessionService } from '@/services/session'
import { appMonitor } from '@/services/tracking/appMonitor'
import { on } from '@/shell/events'
import { pageStack, pushPage, topPage } from '@/shell/pages/stack'
import { openPages } from '@/shell/pages/testing'
import { store } from '@/store'
import type { SessionRecord } from '@/store/modules/session'
import { finishLogin } from './finishLogin'

const session = { userId: '7' } as SessionRecord
const answer = {} as ApiResult
const home = '/pages/index/index?fromLogin=true'
const stack = () => pageStack.levels.map(({ url }) => url)

beforeEach(async () => {
  vi.spyOn(sessionService, 'completeLogin').mockResolvedValue(session)
  const routes = ['pages/index/index', 'detail', 'pagesUser/card/myCard']
  await openPages(Object.fromEntries(routes.map((route) => [route, () => null])), { viewer: currentMemberId })
})

// "%2Fdetail%3Fid%3D5" has no "?" and is decoded once to "/detail?id=5". The name with %26 already
// has a query and must stay encoded, or its "&" would split the value. Foreign, undecodable and
// unknown targets end at home.
it.each([
  ['', [home]],
  ['/detail', ['/detail?fromLogin=true']],
  ['%2Fdetail%3Fid%3D5', ['/detail?id=5&fromLogin=true']],
  ['/detail?name=%E5%BC%A0%26%E6%9D%8E', ['/detail?name=%E5%BC%A0%26%E6%9D%8E&fromLogin=true']],
  ['//elsewhere.example', [home]],
  ['https://elsewhere.example', [home]],
  ['%E0%A4%A', [home]],
  ['/gone', [home]],
  ['/pagesUser/card/myCard?id=7', ['/pages/index/index', '/pagesUser/card/myCard?id=7&fromLogin=true']],
])('leads from "%s" to %j', async (redirect, expected) => {
  await expect(finishLogin(answer, 'phone', { redirect })).resolves.toBe(session)
  // The member's own card is pushed above home, hence two levels; other targets replace the whole
  // stack.
  expect(stack()).toEqual(expected)
})

it.each([
  ['7', '/detail?id=5&fromLogin=true'],
  ['8', home],
])('leads member %s to %s after the session of 7 has ended on a page', async (userId, expected) => {
  vi.spyOn(console, 'info').mockReturnValue()
  const signIn = (userId: string) => store.dispatch('session/completeLogin', { accessToken: 'a', userId })
  await signIn('7')
  await pushPage('/detail?id=5')
  await handleUnauthorized()
  // The plain stub would leave the store untouched. Here the member must really change, since the
  // owner of the redirect is compared with whoever is signed in.
  vi.mocked(sessionService.completeLogin).mockImplementation(() => signIn(userId).then(() => store.state.session))
  await finishLogin(answer, 'phone', { redirect: topPage()!.query.redirect })
  expect(stack()).toEqual([expected])
})

it('succeeds though the page could not be opened', async () => {
  const report = vi.spyOn(appMonitor, 'reportError').mockImplementation(() => {})
  // Just the push fails: home has been opened by then and stays, while the error is reported and
  // not thrown.
  vi.spyOn(navigation, 'push').mockRejectedValue(new Error('offline'))
  const signIn = finishLogin(answer, 'phone', { redirect: '/pagesUser/card/myCard' })
  await expect(signIn).resolves.toBe(session)
  expect(stack()).toEqual(['/pages/index/index'])
  expect(report).toHaveBeenCalledOnce()
})

it('announces a sign-in that stays on its page', async () => {
  const announced = vi.fn()
  const stop = on('login.success', announced)
  await finishLogin(answer, 'apple', { redirect: '/detail', stayOnPage: true })
  // Unsubscribed before the checks, so a failing one leaves no listener behind.
  stop()
  expect(announced).toHaveBeenCalledExactlyOnceWith({ provider: 'apple', userId: '7' })
  expect(stack()).toEqual(['/pages/index/index'])
})
