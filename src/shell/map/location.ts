import { shallowRef } from 'vue'
import { deviceInfo } from '../device'
import { openExternalLink } from '../externalLink'
import type { MapPoint } from './coordinates'

export interface ShownLocation extends MapPoint {
  name?: string
  address?: string
}

/** What `LocationHost` draws. */
export const shownLocation = shallowRef<ShownLocation>()

/** Shows one place on a map over the whole screen, with the way there. */
export function openLocation(location: ShownLocation): void {
  shownLocation.value = location
}

/** Hands the place over to the phone's own navigation. */
export function navigateTo({ latitude, longitude, name, address }: ShownLocation): Promise<void> {
  const point = `${latitude},${longitude}`
  const label = encodeURIComponent(name || address || '')
  const isIos = deviceInfo().osName === 'ios'
  return openExternalLink(isIos ? `maps:?ll=${point}&q=${label}` : `geo:${point}?q=${point}(${label})`)
}
