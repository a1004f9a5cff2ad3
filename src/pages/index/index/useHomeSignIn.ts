import { computed, onScopeDispose, ref, watch } from 'vue'
import { usePendingAction } from '@/composables/usePendingAction'
import { onPageUnauthorized } from '@/services/lostSession'
import { lateView } from '@/shell/widgets/lateView'

/** Lets guests sign in, and goes on with what they had tapped or where they had come from. */
export function useHomeSignIn(reload: () => unknown) {
  const { gate, showLoginPopup, loginPopup } = usePendingAction(reload)
  /** The page that sent the guest here to sign in. */
  const redirect = ref('')
  /** The popup stays once it has been opened, and hears how a sign-in ends. */
  const isWanted = ref(false)

  const load = () => import('@/components/auth/AppLoginPopup.vue')
  const Popup = lateView(load, () => (isWanted.value = showLoginPopup.value = false))

  const props = computed(() => ({
    ...loginPopup,
    redirect: redirect.value,
    stayOnPage: redirect.value === '',
  }))

  function ask(target = ''): void {
    redirect.value = target
    showLoginPopup.value = true
  }

  watch(showLoginPopup, (isShown) => {
    if (isShown) isWanted.value = true
    else redirect.value = ''
  })
  onScopeDispose(onPageUnauthorized(() => ask()))

  const preload = () => void load().catch(() => {})
  return { gate, ask, preload, isAsking: showLoginPopup, isWanted, Popup, props }
}
