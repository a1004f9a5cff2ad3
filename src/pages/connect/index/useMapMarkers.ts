import { computed } from 'vue'
import { useFaceMarkers } from '@/composables/useFaceMarkers'
import { personKey, type ContactCardView } from '@/services/contacts/records'
import { isUsableCoordinate } from '@/services/location/coordinates'
import { buildLocationMarker, destinationMarkerId, type MapMarker } from '@/services/map/markers'
import type { useMapCenter } from './useMapCenter'

const mostPeople = 100

const destinationLabel = {
  fontSize: 12,
  borderRadius: 5,
  color: 'var(--brand)',
  bgColor: 'var(--card)',
  padding: 4,
}

/** The people of a list and the member's own pins, as markers. */
export function useMapMarkers(
  people: () => readonly ContactCardView[],
  { center, device, isDestination }: ReturnType<typeof useMapCenter>,
) {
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

  const faces = useFaceMarkers(() => shown.value, markerIdOf)
  const markers = computed(() =>
    pin.value ? [...faces.markers.value, pin.value] : faces.markers.value,
  )

  return {
    markers,
    personOf: (markerId: number) => markedPeople.get(markerId),
    awaitsFaces: faces.awaitsFaces,
  }
}
