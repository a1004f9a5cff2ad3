import type { Fields } from '@/services/values/fields'
import { placeNames } from '@/services/values/places'
import type { PickedLocation } from './picker'

/** Where something is, as posts carry it. */
export interface PostAddress {
  province: string
  city: string
  area: string
  address: string
  longitude: string
  latitude: string
}

export const noAddress = (): PostAddress => ({
  province: '',
  city: '',
  area: '',
  address: '',
  longitude: '',
  latitude: '',
})

/** Those that a text begins with. A "小区" is no region but where people live, nor is a "园区" behind a house number. */
const regionNames = /(?:(?!小区)\D)+?(?:省|市|自治区|自治州|县|区)/gy

/** Parts the address of a chosen place at its regions: "广东省", "广州市", "天河区" and "体育西路1号". */
export function addressOf({ name, address, latitude, longitude }: PickedLocation): PostAddress {
  const text = address || name || ''
  const regions = text.match(regionNames)?.slice(0, 3) ?? []
  const [province = '', city = '', area = ''] = regions
  const street = text.slice(regions.join('').length)
  return {
    province,
    city,
    area,
    address: street || name || text,
    longitude: String(longitude),
    latitude: String(latitude),
  }
}

type NamedAddress = Pick<PostAddress, 'province' | 'city' | 'area' | 'address'>

/** The address after those names of its region that it doesn't begin with itself. */
export function addressLabel({ address, province, city, area }: Fields<NamedAddress>): string {
  if (!address) return ''
  const names = placeNames(province, city, area).filter((name) => name !== '市辖区')
  const own = names.findIndex((name) => address.startsWith(name))
  return names.slice(0, own < 0 ? undefined : own).join('') + address
}
