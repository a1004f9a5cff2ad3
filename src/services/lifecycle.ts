import { watch } from 'vue'
import { onWindowResize } from '@/shell/device'
import { emit } from '@/shell/events'
import { onNetworkChange, readNetworkState, type NetworkState } from '@/shell/network'
import { firstPageShown, opening } from '@/shell/opening'
import { onForeignChange, onForeignRemoval } from '@/shell/storage'
import { store } from '@/store'
import { handleUnauthorized } from './lostSession'
import {
  inBackground,
  memberServices,
  refreshBadges,
  startUserServices,
} from './memberServices'
import { currentMemberId } from './profile/memberId'
import { dropFailedElsewhere, recallFailed } from './publish/cutOff'
import { forgetFormsOfOthers } from './publish/owner'
import { requestClient } from './request/client'
import { signRequest } from './request/headers'
import { sessionService, type RestoreOutcome } from './session'
import { sharedInSession } from './sessionGeneration'
import { followOtherTabs } from './sessionTabs'
import { storageKeys } from './storage'
import { appMonitor } from './tracking/appMonitor'
import type { ViewportInfo } from './viewport'
import { handleWindowResize, isResizePending, syncViewport } from './viewportSync'
import { memberWanted } from './waiting'

declare module '@/shell/events' {
  interface AppEvents {
    'app.foreground': undefined
    /** The app is in front and online: what could not be loaded can be tried again. */
    'app.networkReady': undefined
  }
}

interface StartUp {
  viewport: ViewportInfo
  session: RestoreOutcome
}

const refreshInterval = 30 * 60_000
/** Milliseconds between the tries of a stored session on which the server gives no verdict; the last one stays. */
const restorePauses = [5000, 10_000, 60_000]

let startUp: Promise<StartUp> | undefined
let isWired = false
let refreshTimer: ReturnType<typeof setInterval> | undefined
let restoreTimer: ReturnType<typeof setTimeout> | undefined
let laterRestores = 0

/** Starts the app, once for all who wait for it; after a failure the next caller starts it anew. */
export function bootstrapApp(): Promise<StartUp> {
  startUp ??= start().catch((error) => {
    startUp = undefined
    throw error
  })
  return startUp
}

async function start(): Promise<StartUp> {
  // Without any wait before it: the first page sends its requests right away.
  wireServices()
  // As long as the screen is empty, measuring costs nothing: later the browser would have to lay out the page for it.
  const viewport = syncViewport(undefined, true)
  // The first page uses the stored token as it is. Whether the session still holds can wait until that page is shown.
  await Promise.race([firstPageShown, memberWanted, opening])
  void appMonitor.markAction('app', 'launch', '应用启动')
  await readNetworkType()
  const session = await restoreSession()
  startRefreshTimer()
  store.commit('app/SET_BOOTSTRAPPED', true)
  return { viewport, session }
}

/** Connects what lives as long as the app. */
function wireServices(): void {
  if (isWired) return
  isWired = true
  inBackground(() => memberServices.pushService.init())
  requestClient.setSignHandler(signRequest)
  requestClient.setAuthorizationHandler(() => store.getters['session/authorization'])
  requestClient.setRefreshHandler(sessionService.refresh)
  requestClient.setUnauthorizedHandler(handleUnauthorized)
  watch(
    () => store.state.session.accessToken,
    (token) => token && requestClient.resetUnauthorizedState(),
    { flush: 'sync' },
  )
  forgetFormsOfOthers()
  watch(
    () => store.getters['session/authenticated'] && currentMemberId(),
    (memberId) => memberId && inBackground(recallFailed),
  )
  onForeignChange(() => storageKeys.persistedStore, followOtherTabs)
  onForeignRemoval(dropFailedElsewhere)
  onNetworkChange(handleNetworkChange)
  onWindowResize(handleWindowResize)
}

/** Tries a stored session; whoever can't wait for the next try starts it. */
export const restoreSession = sharedInSession(async () => {
  clearTimeout(restoreTimer)
  const outcome = await sessionService.restore()
  if (outcome.restoring && !store.state.app.backgrounded) restoreLater()
  if (outcome.authenticated) {
    startUserServices()
    void sessionService.refreshIfExpiring()
  }
  return outcome
})

function restoreLater(): void {
  restoreTimer = setTimeout(
    () => {
      laterRestores++
      if (store.state.session.status === 'restoring') void restoreSession()
    },
    restorePauses[laterRestores] ?? restorePauses.at(-1),
  )
}

/** Runs whenever the app comes to the front or gets another network. */
export async function onAppShow({ syncViewport: followsWindow = true } = {}): Promise<void> {
  const { state, getters } = store
  const wasRunning = state.app.bootstrapped
  const wasReadBefore = wasRunning && getters['session/authenticated']
  await bootstrapApp()
  if (followsWindow && wasRunning && !isResizePending()) syncViewport()
  await readNetworkType()
  if (!getters['session/authenticated'] && state.session.accessToken) await restoreSession()
  void appMonitor.markAction('app', 'show', '应用进入前台')
  void sessionService.refreshIfExpiring()
  startRefreshTimer()
  if (state.app.networkType !== 'none') emit('app.networkReady')
  if (!getters['session/authenticated']) return
  inBackground(refreshBadges, refreshChats)
  // Another phone may have changed the records since, of which this one makes cards and posters for others.
  if (wasReadBefore) void store.dispatch('user/loadAfterLogin')
}

function refreshChats(): unknown {
  const { imService } = memberServices
  return imService.ready && imService.refreshConversationUnread()
}

export function onAppHide(): void {
  const { badges, notificationCenter } = memberServices
  clearInterval(refreshTimer)
  refreshTimer = undefined
  clearTimeout(restoreTimer)
  laterRestores = 0
  inBackground(
    () => badges.applyAppIconBadge(),
    () => notificationCenter.suspend(),
  )
  void appMonitor.markAction('app', 'hide', '应用进入后台')
}

/** Renews the token in time while the app is in front. */
function startRefreshTimer(): void {
  if (refreshTimer || store.state.app.backgrounded) return
  refreshTimer = setInterval(sessionService.refreshIfExpiring, refreshInterval)
}

async function readNetworkType(): Promise<void> {
  const state = await readNetworkState().catch(() => undefined)
  if (state) store.commit('app/SET_NETWORK_TYPE', state.networkType)
}

function handleNetworkChange({ isConnected, networkType }: NetworkState): void {
  const previous = store.state.app.networkType
  const type = networkType || (isConnected ? 'unknown' : 'none')
  store.commit('app/SET_NETWORK_TYPE', type)
  if (isConnected && type !== previous) inBackground(() => onAppShow({ syncViewport: false }))
}
