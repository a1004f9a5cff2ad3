import type { LatLngTuple, Map as LeafletMap, Marker } from 'leaflet'
import { iconOf, lookOf, place, type MapMarker } from './marker'

/** Share of the view around it in which markers are drawn too, before they come into sight. */
const margin = 0.3

/** The markers of a map. Only those near the view are drawn: a city can have hundreds. */
export function createMarkerLayer(
  library: typeof import('leaflet'),
  map: LeafletMap,
  { positionOf, tap }: { positionOf: (marker: MapMarker) => LatLngTuple; tap: (id: number) => void },
) {
  const known = new Map<number, { marker: Marker; source: MapMarker }>()

  function drawNear(): void {
    const near = map.getBounds().pad(margin)
    for (const { marker } of known.values()) {
      const isNear = near.contains(marker.getLatLng())
      if (isNear === map.hasLayer(marker)) continue
      if (isNear) marker.addTo(map)
      else marker.remove()
    }
  }

  function create(source: MapMarker): void {
    const marker = library.marker(positionOf(source), { icon: iconOf(library, source) })
    known.set(source.id, { marker, source })
    marker.on('click', () => tap(source.id))
    marker.on('add', () => place(marker, known.get(source.id)!.source))
  }

  function update(source: MapMarker): void {
    const { marker, source: previous } = known.get(source.id)!
    if (previous === source) return
    known.set(source.id, { marker, source })
    marker.setLatLng(positionOf(source))
    if (lookOf(previous) !== lookOf(source)) marker.setIcon(iconOf(library, source))
    place(marker, source)
  }

  map.on('move moveend', drawNear)

  return {
    show(markers: readonly MapMarker[]): void {
      const wanted = new Set(markers.map(({ id }) => id))
      for (const [id, { marker }] of known) {
        if (wanted.has(id)) continue
        marker.remove()
        known.delete(id)
      }
      for (const source of markers) {
        if (known.has(source.id)) update(source)
        else create(source)
      }
      drawNear()
    },
  }
}
