import { computed, ref } from 'vue'
import { useLoginGate } from '@/composables/useLoginGate'
import { pathOf } from '@/services/navigation'
import { usePage } from '@/shell/pages/page'

/**
 * Lets guests sign in for what only members can do. The page opens anew then: its address tells it that they were
 * about to sign up for the activity.
 */
export function useActivitySignIn(id: string) {
  const page = usePage()
  const { authenticated, showLoginPopup, requestLogin } = useLoginGate()
  const wasSigningUp = ref(false)

  const redirect = computed(() => pathOf(page, { id, isApply: wasSigningUp.value || undefined }))

  function gate(action: () => unknown, reason?: 'apply' | 'participants'): unknown {
    wasSigningUp.value = reason === 'apply'
    return requestLogin() && action()
  }

  return { authenticated, gate, showLoginPopup, redirect, forget: () => (wasSigningUp.value = false) }
}
