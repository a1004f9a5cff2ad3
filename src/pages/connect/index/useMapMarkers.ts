import { computed, ref, watch } from 'vue'
import { useAvatarMarkers } from '@/composables/useAvatarMarkers'
import { personKey, type ContactCardView } from '@/services/contacts/records'
import { isUsableCoordinate } from '@/services/location/coordinates'
import { buildLocationMarker, destinationMarkerId, type MapMarker } from '@/services/map/markers'
import { withTimeLimit } from '@/services/timeLimit'
import type { useMapCenter } from './useMapCenter'

const mostPeople = 100
/** Milliseconds after which people get a face that stands for their own. */
const facesWait = 1500

const destinationLabel = {
  fontSize: 12,
  borderRadius: 5,
  color: 'var(--brand)',
  bgColor: 'var(--card)',
  padding: 4,
}

const faceOf = ({ markerIcon, avatar }: ContactCardView) => markerIcon || avatar

/** The people of a list and the member's own pins, as markers. */
export function useMapMarkers(
  people: () => readonly ContactCardView[],
  { center, device, isDestination }: ReturnType<typeof useMapCenter>,
) {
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

  const pin = computed((): MapMarker | null => {
    if (!isDestination.value) return buildLocationMarker(device.value)
    const marker = buildLocationMarker(center.value, destinationMarkerId)
    return marker && { ...marker, label: { ...destinationLabel, content: center.value.name } }
  })

  const shown = computed(() => {
    const mapped = people().filter(({ latitude, longitude }) => isUsableCoordinate(latitude, longitude))
    return mapped.slice(0, mostPeople)
  })

  const markers = computed(() => {
    const faces = createMarkers(shown.value, {
      getId: markerIdOf,
      getAvatar: faceOf,
      reverse: false,
    })
    return pin.value ? [...faces, pin.value] : faces
  })

  /** Faces on their way: the map waits a moment, so that people don't come with a wrong one first. */
  const awaitedFaces = ref(0)

  watch(shown, async (items) => {
    awaitedFaces.value++
    const faces = prepareMarkerIcons(items, faceOf)
    await withTimeLimit(faces, facesWait, () => new Error('The faces take long')).catch(() => {})
    awaitedFaces.value--
  })

  return {
    markers,
    personOf: (markerId: number) => markedPeople.get(markerId),
    awaitsFaces: () => awaitedFaces.value > 0,
  }
}
