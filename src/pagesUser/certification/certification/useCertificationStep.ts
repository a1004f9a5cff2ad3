import { computed, ref, shallowRef, watch } from 'vue'
import {
  certificationModes,
  certificationStep,
  isCertificationFresh,
  loadCertification,
  type CertificationMode,
  type CertificationStep,
} from '@/services/profile/certification'
import type { PageQuery } from '@/shell/pages/types'
import { store } from '@/store'

/** How far the member is: by what the page was opened for, what they chose on it, and what the server knows. */
export function useCertificationStep() {
  const { certification, user } = store.state
  const reached = shallowRef<CertificationStep>()
  const isReady = ref(false)
  const status = computed(() => {
    const stored = certification.detail?.status
    return stored == null ? null : Number(stored)
  })

  let asked: Partial<CertificationStep> = {}
  let seenStatus: number | null | undefined
  /** When the check was loaded that no longer holds, as the profile has been completed since. */
  let outdatedCheck: number | undefined
  let running: Promise<void> | undefined

  function derive(): void {
    const isKnown = certification.loaded && user.profileCheckLoadedAt > 0
    if (!isKnown && asked.step === undefined) return
    if (certification.loaded) noteStatus()
    const check = user.profileCheckLoadedAt === outdatedCheck ? null : user.profileCheck
    reached.value = certificationStep({ detail: certification.detail ?? {}, check }, asked)
    isReady.value = true
  }

  /** An answer to the application ends what was asked for before it. */
  function noteStatus(): void {
    const isAnswer = status.value !== seenStatus && status.value !== 0
    if (isAnswer && seenStatus !== undefined) asked = {}
    seenStatus = status.value
  }

  // The answer can come while the page lies open, with the news of it.
  watch(status, derive)

  /** Asks the server, at most once at a time. */
  function refresh({ forced = true } = {}): Promise<void> {
    running ??= reload(forced).finally(() => (running = undefined))
    return running
  }

  async function reload(forced: boolean): Promise<void> {
    const isMember = store.getters['session/authenticated']
    if (isMember && (forced || !isCertificationFresh())) {
      await loadCertification()
      // The address still asks for the profile when it was completed before the page opened anew.
      if (asked.step === 0 && user.profileCheck) asked = {}
    }
    derive()
    isReady.value = true
  }

  return {
    status,
    isReady,
    /** Guests have no certification, and for members it could not be read. */
    isMissing: computed(() => isReady.value && !reached.value),
    step: computed(() => reached.value?.step ?? 0),
    mode: computed(() => reached.value?.mode ?? 'share'),
    needsProfile: computed(() => reached.value?.step === 0),
    needsReferrer: computed(
      () => reached.value?.step === 1 && reached.value.mode === 'share' && status.value !== 4,
    ),

    start(query: PageQuery): Promise<void> {
      asked = askedStep(query)
      derive()
      return refresh({ forced: asked.step === 0 })
    },
    refresh,
    retry(): Promise<void> {
      isReady.value = false
      return refresh()
    },
    /** Goes by what the store holds until the next check is loaded. */
    countProfileAsComplete(): void {
      outdatedCheck = user.profileCheckLoadedAt
      asked = {}
      derive()
    },
    chooseMode(mode: CertificationMode): void {
      asked = { step: 1, mode }
      reached.value = { step: 1, mode }
    },
  }
}

function askedStep({ step, mode }: PageQuery): Partial<CertificationStep> {
  return {
    step: step && Number.isFinite(Number(step)) ? Number(step) : undefined,
    mode: certificationModes.find((known) => known === mode),
  }
}
