import { nextTick, onScopeDispose, watch, type Ref } from 'vue'
import type { PopupHandle } from '@/composables/usePopup'
import type { ProfileChange } from '@/services/profile/changes'
import { on } from '@/shell/events'
import { onHide, onShow } from '@/shell/pages/page'
import type { useCertificationStep } from './useCertificationStep'

/** Keeps the step up to date, and guides members to a referrer whenever they come to the page for one. */
export function useReferrerGuide(
  { needsReferrer, refresh, countProfileAsComplete }: ReturnType<typeof useCertificationStep>,
  guide: Readonly<Ref<PopupHandle | null>>,
): void {
  let isHidden = false
  let isGuideDue = true
  /** Nothing has to be asked on the first show, nor after a change that was followed while hidden. */
  let isUpToDate = true

  onShow(async () => {
    isHidden = false
    if (!isUpToDate) {
      isGuideDue = true
      await refresh()
    }
    isUpToDate = false
    await nextTick()
    if (isGuideDue && !isHidden && needsReferrer.value) guide.value?.open()
    isGuideDue = false
  })
  onHide(() => (isHidden = true))
  watch(needsReferrer, (isNeeded) => isNeeded || guide.value?.close())

  function followChange(change?: ProfileChange): void {
    if (isHidden) isUpToDate = true
    if (change?.source !== 'certification') return void refresh()
    isGuideDue = true
    countProfileAsComplete()
  }
  onScopeDispose(on("userInfo's message is change", followChange))
  // Friends vouch while the app is out of sight.
  onScopeDispose(on('app.networkReady', () => !isHidden && void refresh({ forced: false })))
}
