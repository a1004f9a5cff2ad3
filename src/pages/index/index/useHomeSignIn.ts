import { computed, onScopeDispose, ref, watch } from 'vue'
import { useLateComponent } from '@/composables/useLateComponent'
import { usePendingAction } from '@/composables/usePendingAction'
import { onPageUnauthorized } from '@/services/lostSession'

/** Lets guests sign in, and goes on with what they had tapped or where they had come from. */
export function useHomeSignIn(reload: () => unknown) {
  const { gate, showLoginPopup, loginPopup } = usePendingAction(reload)
  const { component, isReady, preload } = useLateComponent(
    () => import('@/components/auth/AppLoginPopup.vue'),
  )
  /** The page that sent the guest here to sign in. */
  const redirect = ref('')

  const props = computed(() => ({
    ...loginPopup,
    redirect: redirect.value,
    stayOnPage: redirect.value === '',
  }))

  function ask(target = ''): void {
    redirect.value = target
    showLoginPopup.value = true
  }

  watch(showLoginPopup, async (isShown) => {
    if (!isShown) redirect.value = ''
    else if (!(await isReady())) showLoginPopup.value = false
  })
  onScopeDispose(onPageUnauthorized(() => ask()))

  return { gate, ask, preload, isAsking: showLoginPopup, popup: component, props }
}
