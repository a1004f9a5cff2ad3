import { parseCoordinate } from '@/services/location/coordinates'
import { pickLocation } from '@/services/location/picker'
import type { CompanyPlace } from './fields'

/** Lets the member choose on a map where the company is. The map opens where it was. */
export async function pickCompanyPlace(current: CompanyPlace): Promise<CompanyPlace> {
  const picked = await pickLocation(parseCoordinate(current) ?? {})
  const address = picked.address || picked.name
  // A point without a name is no address.
  if (!address) return current
  return { address, latitude: String(picked.latitude), longitude: String(picked.longitude) }
}
