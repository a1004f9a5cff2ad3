import { computed, shallowReactive, type ComputedRef } from 'vue'
import { showableUrl } from '../files'

/** The addresses of saved files, which take a moment to find. */
const found = shallowReactive(new Map<string, string>())

/** Follows a source and gives the address that a picture or a player loads; empty while it is looked up. */
export function useShownUrl(source: () => string): ComputedRef<string> {
  return computed(() => {
    const path = source()
    const address = showableUrl(path)
    if (typeof address === 'string') return address
    void address.then((url) => found.set(path, url))
    return found.get(path) ?? ''
  })
}
