import { shallowRef, watch, type ShallowRef } from 'vue'
import { showableUrl } from '../files'

/** Follows a source and gives the address that a picture or a player loads; empty while it is looked up. */
export function useShownUrl(source: () => string): Readonly<ShallowRef<string>> {
  const url = shallowRef('')
  watch(
    source,
    async (path) => {
      const found = showableUrl(path)
      url.value = typeof found === 'string' ? found : ''
      const address = await found
      if (source() === path) url.value = address
    },
    { immediate: true },
  )
  return url
}
