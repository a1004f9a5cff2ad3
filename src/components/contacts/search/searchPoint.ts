import type { ContactMode } from '@/services/contacts/records'
import { cityCentre, isUsableCoordinate, type MapPoint } from '@/services/location/coordinates'
import type { PageQuery } from '@/shell/pages/types'

export interface SearchHost {
  mode: ContactMode
  embedded: boolean
  /** Another search can still be finding out where the phone is. */
  routeQuery: PageQuery | Promise<PageQuery>
}

/** Where to search: the point that the page was opened with, else where the phone is. */
export async function searchPoint(
  { mode, embedded, routeQuery }: SearchHost,
  phonePoint: () => Promise<MapPoint | undefined>,
): Promise<MapPoint | undefined> {
  const { lat, lng } = await routeQuery
  if (isUsableCoordinate(lat, lng)) return { latitude: Number(lat), longitude: Number(lng) }
  const point = embedded ? undefined : await phonePoint()
  return point ?? (mode === 'private' ? cityCentre : undefined)
}
