import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { store } from '@/store'
import type { SessionStatus } from '@/store/modules/session'
import AppGuestLoginTip from './AppGuestLoginTip.vue'

it.each<[SessionStatus, boolean, boolean, boolean]>([
  ['anonymous', true, false, true],
  ['anonymous', false, false, false],
  ['anonymous', true, true, false],
  ['restoring', true, false, false],
  ['authenticated', true, false, false],
])('with a session %s, started %s and closed %s the tip shows: %s', (status, isStarted, isClosed, isShown) => {
  store.commit('session/SET_STATUS', status)
  store.commit('app/SET_BOOTSTRAPPED', isStarted)
  store.commit('app/SET_GUEST_TIP_CLOSED', isClosed)
  expect(mount(AppGuestLoginTip).text().includes('游客')).toBe(isShown)
})
