import { computed } from 'vue'
import { useFaceMarkers } from '@/composables/useFaceMarkers'
import type { ContactCardView } from '@/services/contacts/records'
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
  const faces = useFaceMarkers(people, { most: mostPeople })

  const pin = computed((): MapMarker | null => {
    if (!isDestination.value) return buildLocationMarker(device.value)
    const marker = buildLocationMarker(center.value, destinationMarkerId)
    return marker && { ...marker, label: { ...destinationLabel, content: center.value.name } }
  })
  const markers = computed(() =>
    pin.value ? [...faces.markers.value, pin.value] : faces.markers.value,
  )

  return { ...faces, markers }
}
