import { expect, it, vi } from 'vitest'
import { navigation } from '@/services/navigation'
import { givenPath } from '@/services/routes'
import { pageStack } from '@/shell/pages/stack'
import { openPages } from '@/shell/pages/testing'
import { store } from '@/store'
import { navigateFromNotice } from './noticeTarget'
import { pushService } from './service'
import { takeTap } from './taps'

it('opens above the page to which the sign-in leads, however many steps that takes', async () => {
  vi.useFakeTimers()
  await openPages({ 'pages/index/index': () => null, 'asking': () => null, 'post': () => null })
  await pushService.init()
  store.commit('app/SET_BOOTSTRAPPED', true)
  takeTap({ id: '1', memberId: '7', scope: 'push.click', open: (isCurrent) => navigateFromNotice('/post', isCurrent) })
  await store.dispatch('session/completeLogin', { accessToken: 'a', userId: '7' })
  for (let step = 0; step < 9; step++) await null
  void navigation.relaunch(givenPath('/asking'))
  await vi.runAllTimersAsync()
  vi.useRealTimers()
  expect(pageStack.levels.map(({ url }) => url)).toEqual(['/asking', '/post'])
})
