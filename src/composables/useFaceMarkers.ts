import { computed, ref, watch } from 'vue'
import { personKey, type ContactCardView } from '@/services/contacts/records'
import { isUsableCoordinate } from '@/services/location/coordinates'
import { withTimeLimit } from '@/services/timeLimit'
import { useAvatarMarkers } from './useAvatarMarkers'

/** Milliseconds after which people get a face that stands for their own. */
const facesWait = 1500

const faceOf = ({ markerIcon, avatar }: ContactCardView) => markerIcon || avatar

/** The people of a list as markers with their faces, which are fetched as the list changes. */
export function useFaceMarkers(people: () => readonly ContactCardView[], { most = Infinity } = {}) {
  const { createMarkers, prepareMarkerIcons } = useAvatarMarkers()
  /**
   * Each person keeps one marker for good: what the map still shows of an older list opens the right person,
   * and a new list leaves those alone who are on both.
   */
  const markerIds = new Map<string, number>()
  const markedPeople = new Map<number, ContactCardView>()

  function markerIdOf(person: ContactCardView): number {
    const key = `${person.isPrivate} ${personKey(person)}`
    const id = markerIds.get(key) ?? markerIds.size + 1
    markerIds.set(key, id)
    markedPeople.set(id, person)
    return id
  }

  const shown = computed(() => {
    const mapped = people().filter(({ latitude, longitude }) => isUsableCoordinate(latitude, longitude))
    return mapped.slice(0, most)
  })
  const markers = computed(() =>
    createMarkers(shown.value, { getId: markerIdOf, getAvatar: faceOf, reverse: false }),
  )
  /** Faces on their way: a map waits a moment, so that people don't come with a wrong one first. */
  const awaited = ref(0)

  async function fetchFaces(): Promise<void> {
    awaited.value++
    const faces = prepareMarkerIcons(shown.value, faceOf)
    await withTimeLimit(faces, facesWait, () => new Error('The faces take long')).catch(() => {})
    awaited.value--
  }

  watch(shown, fetchFaces, { immediate: true })
  return {
    markers,
    personOf: (markerId: number) => markedPeople.get(markerId),
    awaitsFaces: () => awaited.value > 0,
  }
}
