import { parseCoordinate } from '@/services/location/coordinates'
import { pickLocation } from '@/services/location/picker'
import type { CompanyPlace } from './payload'

/** Lets the member choose on a map where the company is. The map opens where it was. */
export async function pickCompanyPlace(current: CompanyPlace): Promise<CompanyPlace> {
  const picked = await pickLocation(parseCoordinate(current) ?? {})
  const { name, address, latitude, longitude } = picked
  return {
    address: address || name || current.address,
    latitude: String(latitude),
    longitude: String(longitude),
  }
}
