import { ref, watch } from 'vue'

/** For what stands in the place of a picture that has failed: until it comes after all, or gives way to another one. */
export function usePictureFailure(source: () => string) {
  const hasFailed = ref(false)

  async function fail(comes?: Promise<boolean>): Promise<void> {
    // What stands in its place can fail, too.
    if (hasFailed.value) return
    hasFailed.value = true
    const failed = source()
    const forget = () => (hasFailed.value = false)
    watch(source, forget, { flush: 'sync', once: true })
    if ((await comes) && source() === failed) forget()
  }

  return { hasFailed, fail }
}
