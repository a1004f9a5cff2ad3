import { newestOnly } from '@/services/newestOnly'
import { ref, shallowRef, type Ref } from 'vue'

/** What `AppRecord` draws. */
export interface ShownRecord<T> {
  /** Nothing until it was read. */
  value: Readonly<Ref<T | undefined>>
  /** Why the last reading failed. */
  error: Readonly<Ref<unknown>>
  load: () => Promise<void>
}

/** One thing that a page shows and reads anew when asked to. Only the newest answer counts. */
export function useRecord<T>(read: () => Promise<T>): ShownRecord<T> {
  const value = shallowRef<T>()
  const error = ref<unknown>()
  const begin = newestOnly()

  async function load(): Promise<void> {
    const isNewest = begin()
    error.value = undefined
    try {
      const answer = await read()
      if (isNewest()) value.value = answer
    } catch (failure) {
      if (isNewest()) error.value = failure
    }
  }

  return { value, error, load }
}
