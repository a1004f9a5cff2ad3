import { shallowRef, watch, type ShallowRef } from 'vue'

type Comeback = Promise<boolean>

/** For what stands in the place of a picture that has failed: until it comes after all, or gives way to another one. */
export function usePictureFailure(source: () => string) {
  const lost = shallowRef<Comeback>()

  function fail(comes: Comeback): void {
    // What stands in its place can fail, too.
    if (lost.value) return
    lost.value = comes
    watch(source, () => (lost.value = undefined), { flush: 'sync', once: true })
    void forget(lost, comes)
  }

  return { lost, fail }
}

/** It knows nothing else of the page, which would be kept in memory for as long as this takes. */
async function forget(lost: ShallowRef<Comeback | undefined>, comes: Comeback): Promise<void> {
  if ((await comes) && lost.value === comes) lost.value = undefined
}
