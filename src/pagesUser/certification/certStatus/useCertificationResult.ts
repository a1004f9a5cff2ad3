import { computed, ref, shallowRef } from 'vue'
import { proveApi, type AuthInfo } from '@/services/profile/proveApi'
import { encodeShareId } from '@/services/share/shareIds'
import { onLoad, usePage } from '@/shell/pages/page'
import { store } from '@/store'

export type CertificationResult = 'submitted' | 'approved' | 'processed' | 'withdrawn'

/**
 * What became of the application, as the server has it. A link to the page could tell members anything in the app's
 * name; all that counts of it is that they have just applied.
 */
export function useCertificationResult() {
  const { query } = usePage()
  const detail = computed(() => store.state.certification.detail ?? {})
  const referrer = shallowRef<AuthInfo | null>(null)
  const isLoading = ref(false)
  const hasFailed = ref(false)

  const result = computed<CertificationResult | undefined>(() => {
    if (query.type === 'submit') return 'submitted'
    const status = Number(detail.value.status)
    const notice = Number(detail.value.is_notice ?? 0)
    if (status === 2) return 'approved'
    if (status === 3 && notice === 0) return 'processed'
    return status === 3 && notice === 1 ? 'withdrawn' : undefined
  })

  async function load(): Promise<void> {
    if (result.value === 'submitted') return
    isLoading.value = true
    hasFailed.value = false
    await store.dispatch('certification/load').catch(() => (hasFailed.value = true))
    isLoading.value = false
    const { cert_user_id } = detail.value
    if (!cert_user_id) return
    const answer = await proveApi.authInfo(encodeShareId(cert_user_id)).catch(() => undefined)
    referrer.value = answer?.data ?? null
  }
  onLoad(load)

  return {
    result,
    isLoading,
    hasFailed,
    load,
    referrer,
    reason: computed(() => detail.value.audit_desc ?? ''),
    mode: computed(() => (Number(detail.value.cert_type) === 2 ? 'upload' : 'share')),
  }
}
