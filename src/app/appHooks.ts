import { feedback } from '@/services/feedback/feedback'
import { bootstrapApp, onAppHide, onAppShow } from '@/services/lifecycle'
import { inBackground, memberServices } from '@/services/memberServices'
import { watchPermissionRequests } from '@/services/permissions/purposeBanner'
import { appMonitor } from '@/services/tracking/appMonitor'
import { emit } from '@/shell/events'
import type { AppHooks } from '@/shell/lifecycle'
import { lockPortrait } from '@/shell/orientation'
import { store } from '@/store'

/** At the launch and at each show, as what has failed can work the next time. */
function preparePhone(): void {
  watchPermissionRequests()
  lockPortraitOrientation()
}

function lockPortraitOrientation(): void {
  lockPortrait().catch((error) =>
    appMonitor.reportError(error, { scope: 'native.lockPortraitOrientation' }),
  )
}

async function launch(): Promise<void> {
  preparePhone()
  await bootstrapApp()
}

function tellLaunchFailure(error: unknown): void {
  appMonitor.reportError(error, { scope: 'app.onLaunch' })
  void feedback.modal({
    title: '启动失败',
    content: '请检查网络后重试',
    showCancel: false,
    global: true,
  })
}

async function show(): Promise<void> {
  preparePhone()
  store.commit('app/SET_BACKGROUNDED', false)
  emit('app.foreground')
  await onAppShow()
  const { notificationCenter, pushService } = memberServices
  inBackground(
    () => notificationCenter.start(),
    () => pushService.ensureRegistered(),
  )
}

export const appHooks: AppHooks = {
  launch: () => void launch().catch(tellLaunchFailure),
  show: () =>
    void show().catch((error) => appMonitor.reportError(error, { scope: 'app.onShow' })),
  hide() {
    store.commit('app/SET_BACKGROUNDED', true)
    onAppHide()
  },
  error: (error) => appMonitor.reportError(error, { scope: 'app.error' }),
  unhandledRejection: (reason) =>
    appMonitor.reportError(reason, { scope: 'app.unhandledRejection' }),
}
