import { computed, ref, watch } from 'vue'
import type { ContactCardView } from '@/services/contacts/records'
import { withTimeLimit } from '@/services/timeLimit'
import { useAvatarMarkers } from './useAvatarMarkers'

/** Milliseconds after which people get a face that stands for their own. */
const facesWait = 1500

const faceOf = ({ markerIcon, avatar }: ContactCardView) => markerIcon || avatar

/** The people of a list as markers with their faces, which are fetched as the list changes. */
export function useFaceMarkers(
  people: () => readonly ContactCardView[],
  getId: (person: ContactCardView, index: number) => number,
) {
  const { createMarkers, prepareMarkerIcons } = useAvatarMarkers()
  const markers = computed(() =>
    createMarkers(people(), { getId, getAvatar: faceOf, reverse: false }),
  )
  /** Faces on their way: a map waits a moment, so that people don't come with a wrong one first. */
  const awaited = ref(0)

  async function fetchFaces(): Promise<void> {
    awaited.value++
    const faces = prepareMarkerIcons(people(), faceOf)
    await withTimeLimit(faces, facesWait, () => new Error('The faces take long')).catch(() => {})
    awaited.value--
  }

  watch(people, fetchFaces, { immediate: true })
  return { markers, awaitsFaces: () => awaited.value > 0 }
}
