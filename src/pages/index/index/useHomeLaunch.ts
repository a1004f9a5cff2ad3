import { onScopeDispose, ref } from 'vue'
import { bootstrapApp } from '@/services/lifecycle'
import { recordInvitationScan } from '@/services/share/invitation'
import { on } from '@/shell/events'
import { opening } from '@/shell/opening'
import { onLoad, onShow } from '@/shell/pages/page'
import type { PageQuery } from '@/shell/pages/types'
import { store } from '@/store'
import { markHome } from './markHome'

/**
 * What comes with the opening of the app: the offer of an update, an invitation that was followed, and the sign-in
 * for which guests were sent here.
 */
export function useHomeLaunch(askToSignIn: (redirect?: string) => void) {
  /** Whoever came for something else, or takes an update, is left alone with advertisements. */
  const mayAdvertise = ref(false)

  async function launch({ showLogin, redirect, type, userId }: PageQuery): Promise<void> {
    markHome('onLoad', '首页-进入')
    const isStarted = await bootstrapApp().then(
      () => true,
      () => false,
    )
    const authenticated = store.getters['session/authenticated']
    if (type === 'share' && userId) {
      markHome('inviteCode', '扫邀请码进入-调用invite/record/scan')
      void recordInvitationScan(userId, { authenticated })
    }
    const isInvited = type === 'share' && !authenticated
    if (!authenticated && showLogin === '1') askToSignIn(redirect)
    else if (isInvited && userId) askToSignIn()

    const isUpdating = await offerUpdate()
    const cameForElse = showLogin === '1' || type === 'sharePrivateUsers' || isInvited
    mayAdvertise.value = isStarted && !isUpdating && !cameForElse
  }

  onLoad((query) => void launch(query))
  onShow(offerUpdate)
  onScopeDispose(on('app.networkReady', offerUpdate))

  return { mayAdvertise }
}

/** Its code comes after that of the first page. Where it can't, the next network tries again. */
async function offerUpdate(): Promise<boolean> {
  await opening
  return import('@/services/update/prompt').then(
    ({ promptAppUpdate }) => promptAppUpdate(),
    () => false,
  )
}
