import { computed, ref, type ComputedRef, type Ref } from 'vue'
import { store } from '@/store'

/**
 * Keeps an action for members: a guest who asks for it gets the sign-in popup instead.
 *
 *     const { showLoginPopup, requestLogin } = useLoginGate()
 *     const join = () => requestLogin() && signUp()
 *     // <AppLoginPopup v-model="showLoginPopup" :redirect="buildUrl('/pages/x', { id })" />
 */
export function useLoginGate(): {
  authenticated: ComputedRef<boolean>
  showLoginPopup: Ref<boolean>
  /** True for a member; a guest asks again after signing in. */
  requestLogin: () => boolean
} {
  const authenticated = computed(() => store.getters['session/authenticated'])
  const showLoginPopup = ref(false)

  function requestLogin(): boolean {
    if (!authenticated.value) showLoginPopup.value = true
    return authenticated.value
  }

  return { authenticated, showLoginPopup, requestLogin }
}
