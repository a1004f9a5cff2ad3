import { newestOnly } from '@/services/newestOnly'
import { onScopeDispose, shallowRef } from 'vue'
import type { KeywordRecord } from '@/services/people/records'
import { entriesOf } from '@/services/values/fields'

export type Suggestion = KeywordRecord & { keyword: string }

/** Milliseconds without a key after which the member has paused. */
const pause = 250

/**
 * Keywords to complete what is being typed; none while the member isn't typing. Those for the letters before stay
 * until newer ones are there, so that the page doesn't flicker with each key.
 */
export function useSuggestions(ask: () => Promise<{ data?: KeywordRecord[] | null }>) {
  const suggestions = shallowRef<Suggestion[]>()
  const begin = newestOnly()
  let timer: ReturnType<typeof setTimeout> | undefined

  function stop(): () => boolean {
    clearTimeout(timer)
    return begin()
  }

  function cancel(): void {
    stop()
    suggestions.value = undefined
  }

  function schedule(): void {
    const isNewest = stop()
    timer = setTimeout(async () => {
      const found = await ask().then(({ data }) => entriesOf(data).filter(hasKeyword), () => undefined)
      if (isNewest()) suggestions.value = found
    }, pause)
  }

  onScopeDispose(cancel)
  return { suggestions, schedule, cancel }
}

const hasKeyword = (row: KeywordRecord): row is Suggestion => Boolean(row.keyword)
