import { parseCoordinate, type MapPoint } from '@/services/location/coordinates'
import { store } from '@/store'

/** Where the member's company is; nothing for guests and for members who haven't told. */
export function companyPoint(): (MapPoint & { name: string }) | undefined {
  const { center, company, profile } = store.state.user
  const record = center?.company ?? company ?? profile?.company
  const point = store.getters['session/authenticated'] ? parseCoordinate(record) : null
  if (!point || (point.latitude === 0 && point.longitude === 0)) return undefined
  return { ...point, name: record?.company_name || '公司地址' }
}
