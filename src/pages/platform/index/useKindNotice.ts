import { onScopeDispose, ref, watch, type Ref } from 'vue'
import { storage, storageKeys } from '@/services/storage'
import { kinds, type PlatformKind } from './kinds'

/** Milliseconds. */
const readingTime = 30_000

/** What members should know about each kind of organisation, told once on every phone. */
export function useKindNotice(kind: Ref<PlatformKind>) {
  const notice = ref('')
  /** For phones that have no room to note it. */
  const told = new Set<PlatformKind>()
  let timer: ReturnType<typeof setTimeout> | undefined

  function closeNotice(): void {
    clearTimeout(timer)
    notice.value = ''
  }

  function tell(shown: PlatformKind): void {
    closeNotice()
    const key = storageKeys.platformNoticeSeenPrefix + shown
    if (told.has(shown) || storage.get(key) === true) return
    told.add(shown)
    notice.value = kinds[shown].notice
    timer = setTimeout(closeNotice, readingTime)
    try {
      storage.set(key, true)
    } catch {
      // It is told again after the next start.
    }
  }

  watch(kind, tell, { immediate: true })
  onScopeDispose(closeNotice)

  return { notice, closeNotice }
}
