import { ref } from 'vue'
import type { Destination } from '@/services/auth/finishLogin'
import { loginService, toastLoginError } from '@/services/auth/login'
import {
  phoneBindingRequirement,
  type LoginMethod,
  type PhoneBindingRequirement,
} from '@/services/auth/phoneBinding'
import type { OneClickOptions } from '@/services/auth/univerify'
import { wantsOtherWay } from '@/services/auth/univerifyError'
import { feedback } from '@/services/feedback/feedback'
import type { SessionRecord } from '@/store/modules/session'
import type { useSmsForm } from './useSmsForm'

/** The way from a tapped method to a session, past the member's consent and, where needed, a phone binding. */
export function useSignIn(
  { form, isBusy, check, runAlone }: ReturnType<typeof useSmsForm>,
  destination: () => Required<Destination>,
  finish: (session: SessionRecord) => void,
  showOtherWays: () => void,
) {
  const isAgreed = ref(false)
  /** Waits until the member has agreed to the terms. */
  const pending = ref<LoginMethod>()
  /** The server wants a mobile number first. */
  const binding = ref<PhoneBindingRequirement>()

  const calls: Record<LoginMethod, (to: Required<Destination>) => Promise<SessionRecord>> = {
    sms: (to) => loginService.phone({ ...form, ...to }),
    univerify: ({ redirect, stayOnPage }) =>
      loginService
        .univerify(redirect, { stayOnPage, onPhase: makeWayForCarrier })
        .finally(feedback.hideLoading),
    weixin: ({ redirect, stayOnPage }) => loginService.weixin(redirect, { stayOnPage }),
    apple: ({ redirect, stayOnPage }) => loginService.apple(redirect, { stayOnPage }),
  }

  async function signIn(method: LoginMethod): Promise<void> {
    if (isBusy.value || (method === 'sms' && !check())) return
    if (!isAgreed.value) {
      pending.value = method
      return
    }
    const session = await runAlone('登录中', () => calls[method](destination())).catch((error) =>
      handleFailure(error, method),
    )
    if (session) finish(session)
  }

  function handleFailure(error: unknown, method: LoginMethod): void {
    if (wantsOtherWay(error)) return void showOtherWays()
    binding.value = phoneBindingRequirement(error, method)
    if (!binding.value) toastLoginError(error, '登录失败', method === 'univerify' ? 4000 : 2000)
  }

  /** The answer to the question for consent that a sign-in without it raises. */
  function consent(agreed: boolean): void {
    const method = pending.value
    pending.value = undefined
    if (!agreed || !method) return
    isAgreed.value = true
    void signIn(method)
  }

  function reset(): void {
    pending.value = undefined
    binding.value = undefined
  }

  return { isAgreed, pending, binding, signIn, consent, reset }
}

/** Its page has to be seen. */
const makeWayForCarrier: OneClickOptions['onPhase'] = (phase) => {
  if (phase === 'authorize') feedback.hideLoading()
  if (phase === 'exchange') feedback.loading('登录中')
}
