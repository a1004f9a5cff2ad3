import { inject, readonly, ref, type InjectionKey, type Ref } from 'vue'

/** A long list takes what is left to do for a new item, and does one such step in each frame. */
export const laterKey: InjectionKey<(step: () => void) => void> = Symbol()

/**
 * How many of its pieces an item of a long list is to draw by now, and Infinity once it is whole: on a slow phone a
 * frame has no time for all of a heavy one. Wherever else it stands, it is whole at once.
 */
export function usePieces(count: number): Readonly<Ref<number>> {
  const later = inject(laterKey, (step) => step())
  const drawn = ref(count > 1 ? 1 : Infinity)
  for (let piece = 2; piece < count; piece++) later(() => (drawn.value = piece))
  if (count > 1) later(() => (drawn.value = Infinity))
  return readonly(drawn)
}
