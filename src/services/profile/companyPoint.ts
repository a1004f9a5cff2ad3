import { isValidCoordinate, type MapPoint } from '@/services/location/coordinates'
import { store } from '@/store'

/** Where the member's company is; nothing for guests and for members who haven't told. */
export function companyPoint(): (MapPoint & { name: string }) | undefined {
  const { center, company, profile } = store.state.user
  const record = center?.company ?? company ?? profile?.company
  if (!store.getters['session/authenticated'] || !record) return undefined
  const [latitude, longitude] = [record.latitude, record.longitude].map((part) =>
    part == null || part === '' ? NaN : Number(part),
  ) as [number, number]
  const isKnown = isValidCoordinate(latitude, longitude) && (latitude !== 0 || longitude !== 0)
  return isKnown ? { latitude, longitude, name: record.company_name || '公司地址' } : undefined
}
