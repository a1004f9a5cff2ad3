/*
 * Keeps a mobile number, its code and the wait between two codes, and runs the requests that
 * belong to them. One busy flag is shared: runAlone sets it around the sending of a code and
 * around the sign-in of useSignIn, and both look at it before they start, so neither runs during
 * the other.
 */
import { reactive, ref } from 'vue'
import { useCountdown } from '@/composables/useCountdown'
import { toastLoginError } from '@/services/auth/login'
import { isMobile, lastMobile, sendSignInCode } from '@/services/auth/smsCode'
import { feedback } from '@/services/feedback/feedback'

/** A mobile number and the code that proves it. Whatever the form asks the server, it asks alone. */
export function useSmsForm({ sendFailed, codeMissing }: { sendFailed: string; codeMissing: string }) {
  const form = reactive({ mobile: '', code: '' })
  const isBusy = ref(false)
  const { left: secondsLeft, start, stop } = useCountdown(60)

  // Without a number, or with an empty one, lastMobile() fills the field. The code never outlives
  // a reset.
  function reset(mobile = ''): void {
    Object.assign(form, { mobile: mobile || lastMobile(), code: '' })
    stop()
  }

  function checkMobile(): boolean {
    const isValid = isMobile(form.mobile)
    if (!isValid) feedback.toast('请输入正确的手机号码')
    return isValid
  }

  /** Tells what is missing. */
  function check(): boolean {
    // The number comes first and ends the check when it is wrong, so one call shows at most one
    // toast.
    if (!checkMobile()) return false
    if (!form.code) feedback.toast(codeMissing)
    return form.code !== ''
  }

  /** The page waits behind an indicator meanwhile. */
  async function runAlone<T>(title: string, task: () => Promise<T>): Promise<T> {
    // Nothing here turns a second task away; callers must look at isBusy before they call.
    isBusy.value = true
    try {
      return await feedback.withLoading(title, task)
    } finally {
      // Runs after a failure as well, or the form would stay locked. The error itself goes on to
      // the caller.
      isBusy.value = false
    }
  }

  async function sendCode(): Promise<void> {
    // The number is checked last because that check shows a toast; a tap while busy or during the
    // countdown stays silent.
    if (isBusy.value || secondsLeft.value || !checkMobile()) return
    try {
      await runAlone('发送中', () => sendSignInCode(form.mobile))
      // Starts only once the sending has succeeded, so after a failure the member can try again
      // without waiting.
      start()
      feedback.toast('验证码已发送')
    } catch (error) {
      toastLoginError(error, sendFailed)
    }
  }

  return { form, isBusy, secondsLeft, reset, check, runAlone, sendCode }
}
