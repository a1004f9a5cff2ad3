import { computed, onScopeDispose, reactive } from 'vue'
import { feedback } from '@/services/feedback/feedback'
import { buildUrl, myCardPath, navigation } from '@/services/navigation'
import { appMonitor } from '@/services/tracking/appMonitor'
import { on } from '@/shell/events'
import { onShow } from '@/shell/pages/page'
import { store } from '@/store'
import type { AwaitedAction, CardPage, CardSignIn, ProfileNeed } from './context'
import { useSignInTimer } from './useSignInTimer'

type Action = () => unknown

/** Keeps for members what only they can do, and for those with a complete profile what needs one. */
export function useCardSignIn(page: CardPage): CardSignIn {
  const { state, visits } = page
  const popups = reactive({ login: false, profile: false })
  let pending: Action | undefined
  let isChecking = false
  /** The whole profile form lies over the card, for somebody who still lacks what the popup doesn't ask for. */
  let form: { need: ProfileNeed; isSaved: boolean } | undefined
  const awaited = reactive<{ action: AwaitedAction; need: ProfileNeed }>({ action: '', need: 'genCard' })

  const redirect = computed(() => {
    // The owner's own code shows the number, also to whoever uses the phone after them.
    const card = state.isIndependent ? { share_code: state.shareCode } : { id: state.key }
    return buildUrl(myCardPath, { ...card, card_action: awaited.action })
  })

  /** What the page's address can't tell would be forgotten if the page opened anew. */
  const staysOpen = computed(
    () => state.isShareEntry || (state.card !== undefined && !['goods', 'dynamic'].includes(awaited.action)),
  )

  function gate(action: Action, name: AwaitedAction = ''): void {
    if (state.isMember) return void action()
    pending = action
    awaited.action = name
    popups.login = true
  }

  function forget(): void {
    pending = undefined
    awaited.action = ''
  }

  /** The popup also closes by itself, when a stored session turns out to be good. */
  function followClosing(): void {
    if (state.isMember) void checkNewMember(pending)
    else forget()
  }

  /** What a guest saw was a guest's visit. */
  function welcome(): void {
    if (state.isGone) return
    if (state.isShareEntry) {
      visits.resetForShareEntry()
      void visits.begin(state.card?.id).catch(() => {})
    }
    void checkNewMember(pending)
  }

  async function checkNewMember(action?: Action): Promise<void> {
    if (state.isGone) return
    pending = action
    Object.assign(popups, { login: false, profile: false })
    state.awaitsProfile = true
    if (await checkProfile('afterLogin')) return goOn()
    if (state.card) return page.reader.loadForViewer()
    Object.assign(state, { hasFailed: true, isLoading: false })
  }

  async function checkProfile(need: ProfileNeed): Promise<boolean> {
    if (isChecking) return false
    isChecking = true
    try {
      const isComplete = await feedback.withLoading('正在检查名片资料', async () => {
        if (!(await store.dispatch('user/checkNeedInfo'))) return true
        // The popup shows what is known already.
        if (!store.state.user.profile?.id) await store.dispatch('user/loadProfile')
        return false
      })
      if (!isComplete && !state.isGone) {
        awaited.need = need
        popups.profile = true
      }
      return isComplete
    } catch (error) {
      report(error, 'checkProfileBeforeCardAction')
      return false
    } finally {
      isChecking = false
    }
  }

  function report(error: unknown, operation: string): void {
    appMonitor.reportError(error, { module: 'myCard', operation })
    feedback.failure(error, '资料校验失败，请稍后重试')
  }

  /** Shows the card as the member's, and does what they had come to do. */
  async function goOn({ isJustCompleted = false } = {}): Promise<void> {
    if (state.isGone) return
    state.awaitsProfile = false
    const action = pending
    forget()
    await page.reader.loadForViewer()
    if (isJustCompleted && state.isOwner) await page.covers.regenerate()
    if (!state.isGone && !state.isBlocked) await action?.()
  }

  async function followCompletion(): Promise<void> {
    popups.profile = false
    const { need } = awaited
    // A card needs no more than the popup asks for.
    const isEnough = need === 'afterLogin' && pending === page.covers.bind
    try {
      if (!isEnough && (await store.dispatch('user/checkNeedInfo'))) {
        feedback.toast('请先完善信息！')
        form = { need, isSaved: false }
        return await navigation.push('/pagesUser/setting/userInfoPageOnlyOne', { type: 'myCard' })
      }
    } catch (error) {
      return report(error, 'checkProfileAfterAuthPopup')
    }
    await finish(need)
  }

  /** Does what the profile was completed for. */
  async function finish(need: ProfileNeed): Promise<void> {
    if (need === 'afterLogin') return goOn({ isJustCompleted: true })
    if (need === 'createOwnCard') return page.covers.bind()
    await page.covers.regenerate()
    if (state.hasFailed || state.isGone || !state.isOwner) return
    page.covers.openPopup(need === 'shareCard' ? 'share' : 'save')
  }

  function followForm(): void {
    const left = form
    form = undefined
    if (left?.isSaved) void finish(left.need)
  }

  /** Signing in helps a guest only where the card is for members. */
  function retry(): void {
    if (!state.isMember && state.needsSignIn) gate(() => {})
    else if (state.awaitsProfile) void checkNewMember(pending)
    else void page.reader.loadAll()
  }

  onShow(followForm)
  onScopeDispose(
    on("userInfo's message is change", (change) => {
      if (form && change?.source === 'myCard') form.isSaved = true
    }),
  )
  useSignInTimer(state, () => (popups.login = true))

  return {
    loginPopup: computed(() => ({
      modelValue: popups.login,
      'onUpdate:modelValue': (isOpen: boolean) => (popups.login = isOpen),
      redirect: redirect.value,
      stayOnPage: staysOpen.value,
      deferBindingRedirect: true,
      onSuccess: welcome,
      onClose: followClosing,
    })),
    profilePopup: computed(() => ({
      modelValue: popups.profile,
      'onUpdate:modelValue': (isOpen: boolean) => (popups.profile = isOpen),
      ...(['afterLogin', 'createOwnCard'].includes(awaited.need) && { initialStep: 2, completeText: '保存资料' }),
      onCompleted: followCompletion,
    })),
    gate,
    checkProfile,
    checkNewMember,
    retry,
  }
}
