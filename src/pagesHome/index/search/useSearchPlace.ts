import { shallowRef } from 'vue'
import { isUsableCoordinate, type MapPoint } from '@/services/location/coordinates'
import { getGcjLocation } from '@/services/location/picker'
import { requestLocationPermission } from '@/services/permissions/requests'
import { companyPoint } from '@/services/profile/companyPoint'
import { withTimeLimit } from '@/services/timeLimit'

/** Milliseconds that a search waits for the phone's position. */
const patience = 2000

/** Where the member is, else where their company is. A position that comes late counts from then on. */
export function useSearchPlace() {
  const place = shallowRef<MapPoint>()

  async function followPhone(): Promise<void> {
    const point = await getGcjLocation()
    if (isUsableCoordinate(point.latitude, point.longitude)) place.value = point
  }

  async function locate(): Promise<MapPoint | undefined> {
    try {
      await requestLocationPermission({ automatic: true })
      await withTimeLimit(followPhone(), patience, () => new Error('The phone takes long'))
    } catch {
      // The company's place has to do.
    }
    return (place.value ??= companyPoint())
  }

  return { place, located: locate() }
}
