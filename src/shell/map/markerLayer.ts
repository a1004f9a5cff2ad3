import type { LatLngTuple, Map as LeafletMap, Marker } from 'leaflet'
import { coveredNames } from './coveredNames'
import { iconOf, lookOf, place, showName, type MapMarker } from './marker'

/** Share of the view around it in which markers are drawn too, before they come into sight. */
const margin = 0.3

/** The markers of a map. Only those near the view are drawn: a city can have hundreds. */
export function createMarkerLayer(
  library: typeof import('leaflet'),
  map: LeafletMap,
  { positionOf, tap }: { positionOf: (marker: MapMarker) => LatLngTuple; tap: (id: number) => void },
) {
  const known = new Map<number, { marker: Marker; source: MapMarker }>()
  let nameless = new Set<number>()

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
    const isTappable = source.title !== undefined
    const marker = library.marker(positionOf(source), {
      icon: iconOf(library, source),
      interactive: isTappable,
      keyboard: isTappable,
    })
    known.set(source.id, { marker, source })
    marker.on('click', () => tap(source.id))
    // Whoever taps a face twice doesn't mean the map, which would come closer.
    marker.on('dblclick', () => {})
    marker.on('add', () => {
      const { source: current } = known.get(source.id)!
      place(marker, current)
      showName(marker, current, !nameless.has(source.id))
    })
  }

  function update(source: MapMarker): void {
    const { marker, source: previous } = known.get(source.id)!
    if (previous === source) return
    known.set(source.id, { marker, source })
    marker.setLatLng(positionOf(source))
    if (lookOf(previous) !== lookOf(source)) {
      marker.setIcon(iconOf(library, source))
      showName(marker, source, !nameless.has(source.id))
    }
    place(marker, source)
  }

  /** Who covers whom changes with the scale alone. */
  function tidyNames(): void {
    const placed = [...known.values()].map(({ marker, source }) => ({
      source,
      ...map.project(marker.getLatLng()),
    }))
    const before = nameless
    nameless = coveredNames(placed)
    for (const { marker, source } of known.values()) {
      const isNameless = nameless.has(source.id)
      if (isNameless !== before.has(source.id)) showName(marker, source, !isNameless)
    }
  }

  map.on('move moveend', drawNear)
  map.on('zoomend', tidyNames)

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
      tidyNames()
      drawNear()
    },
  }
}
