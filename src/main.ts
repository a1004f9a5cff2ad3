// Before all others, which rely on it.
import '@/shell/oldPhones'
import App from '@/app/App.vue'
import { appHooks } from '@/app/appHooks'
import '@/app/global.css'
import { connectMessaging } from '@/app/messaging'
import { connectNotices } from '@/app/notices'
import { galleryRoutes, loadPage } from '@/app/pageComponents'
import '@/app/tokens.css'
import { startClock } from '@/services/clock'
import { askForBanners } from '@/services/feed/firstBanners'
import { signInFromAddress } from '@/services/localSignIn'
import { installImageUrlHooks } from '@/services/media/urlHooks'
import { currentMemberId } from '@/services/profile/memberId'
import { entryRoute, routes, tabs } from '@/services/routes'
import { recordAfter, reportScopedError } from '@/services/tracking/appMonitor'
import '@/shell/fieldLimits'
import { idle } from '@/shell/idle'
import { startLifecycle } from '@/shell/lifecycle'
import { loadMissedPictures } from '@/shell/missedPictures'
import { opening, tellFirstPage } from '@/shell/opening'
import { isGivenUp, startPages } from '@/shell/pages/stack'
import { startPhoneSettings } from '@/shell/phone'
import { closeSplash, createShellApp, mountShellApp, styleLoaded } from '@/shell/renderer'

/** The app's start, in its order. */
async function openApp(): Promise<void> {
  await styleLoaded()
  recordAfter(opening)
  startPhoneSettings()
  startClock()
  installImageUrlHooks()
  loadMissedPictures()
  // Their code loads later. From here on, `memberServices` passes on what others ask of them.
  connectNotices()
  connectMessaging()
  // Before the first page reads anything. The condition stands here in full: only so the bundler drops the call from a
  // build for a real server.
  if (import.meta.env.MODE === 'simulated') await signInFromAddress()
  // Before the first request, which has to be signed by what this sets up.
  startLifecycle(appHooks)
  askForBanners()
  const started = startPages({
    routes: { ...routes, ...galleryRoutes },
    tabs,
    entry: entryRoute,
    load: loadPage,
    viewer: currentMemberId,
  })
  const app = createShellApp(App)
  // Nothing is wrong where members go elsewhere instead of waiting for a page.
  app.config.errorHandler = (error) => isGivenUp(error) || reportScopedError(error, 'app.render')
  mountShellApp(app)
  await started
  closeSplash()
  void tellFirstPage()
  await opening
  if (!CSS.supports('overflow-anchor', 'auto')) {
    import('@/shell/scrollAnchoring').then(({ anchorScrolling }) => anchorScrolling()).catch(() => {})
  }
  import('@/shell/pages/scrollKeys').then(({ scrollByKeys }) => scrollByKeys()).catch(() => {})
  await idle()
  import('@/components/auth/AppLoginPopup.vue').catch(() => {})
  import('@/app/pageFiles').then(({ prepareFirstTaps }) => prepareFirstTaps()).catch(() => {})
}

// Not awaited here: the pages import this file's bundle, which would then wait for them in turn.
void openApp()
