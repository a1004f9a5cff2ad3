import { areaList } from '@vant/area-data'

export interface Region {
  id: number
  region_name: string
  parent_id: number
  /** 1 a province, 2 a city, 3 a district. */
  type: 1 | 2 | 3
}

/** The region that a person, a company or a contact belongs to. */
export interface RegionFields {
  province: string
  province_id: number | ''
  city: string
  city_id: number | ''
  area: string
  area_id: number | ''
}

const countryId = 1

function regionsOf(
  names: Record<string, string>,
  type: Region['type'],
  parentOf: (id: number) => number,
): Region[] {
  return Object.entries(names).map(([code, region_name]) => {
    const id = Number(code)
    return { id, region_name, parent_id: parentOf(id), type }
  })
}

const provinceIdOf = (id: number) => Math.floor(id / 10000) * 10000
const cityIdOf = (id: number) => Math.floor(id / 100) * 100

export const regions: readonly Region[] = [
  ...regionsOf(areaList.province_list, 1, () => countryId),
  ...regionsOf(areaList.city_list, 2, provinceIdOf),
  ...regionsOf(areaList.county_list, 3, cityIdOf),
]

export const noRegion: RegionFields = {
  province: '',
  province_id: '',
  city: '',
  city_id: '',
  area: '',
  area_id: '',
}

const named = new Map<string, RegionFields>()

/** The region fields of a district, named by its city and its own name: "广州市 天河区". */
export function regionNamed(cityAndArea: string): RegionFields {
  const known = named.get(cityAndArea) ?? findRegion(cityAndArea)
  named.set(cityAndArea, known)
  return known
}

function findRegion(cityAndArea: string): RegionFields {
  const [cityName, areaName] = cityAndArea.split(' ')
  const city = regions.find((region) => region.type === 2 && region.region_name === cityName)
  const area = regions.find(
    (region) => region.parent_id === city?.id && region.region_name === areaName,
  )
  if (!area) throw new Error(`There is no region "${cityAndArea}"`)
  return regionOfArea(area)
}

const byId = new Map(regions.map((region) => [region.id, region]))

function regionOfArea(area: Region): RegionFields {
  const city = byId.get(area.parent_id)!
  const province = byId.get(city.parent_id)!
  return {
    province: province.region_name,
    province_id: province.id,
    city: city.region_name,
    city_id: city.id,
    area: area.region_name,
    area_id: area.id,
  }
}

/** The region that an address begins with; its province may be missing. */
export function regionIn(address: string): RegionFields | undefined {
  const isNamed = ({ province, city, area }: RegionFields) =>
    [[...new Set([province, city, area])], [city, area]].some((names) => address.startsWith(names.join('')))
  return regions
    .filter(({ type, region_name }) => type === 3 && address.includes(region_name))
    .map(regionOfArea)
    .find(isNamed)
}
