import { pickLocation } from '@/services/location/picker'
import { toText } from '@/services/values/fields'
import type { LocationMessageBody } from './bodies'

/** Lets the member choose a place to send. Fails when they refuse or choose none. */
export async function buildSharedLocation(): Promise<LocationMessageBody> {
  const { name, address, latitude, longitude } = await pickLocation()
  return {
    version: 1,
    name: toText(name) || '共享位置',
    address: toText(address),
    latitude: Number(latitude),
    longitude: Number(longitude),
  }
}
