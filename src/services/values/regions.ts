import type { Id } from './fields'

/** Provinces, their cities and the districts of these, as a member chooses them one after the other. */

export const regionLevels = ['province', 'city', 'area'] as const
export type RegionLevel = (typeof regionLevels)[number]

export interface RegionOption {
  text: string
  value: Id
}

type RegionIds = Record<`${RegionLevel}_id`, Id>

export const noRegion = { province: '', province_id: '', city: '', city_id: '', area: '', area_id: '' }

const countryId = 1

export const levelsBelow = (level: RegionLevel) => regionLevels.slice(regionLevels.indexOf(level) + 1)

/** The region whose parts a level offers; none until it is chosen. */
export function parentRegion(level: RegionLevel, region: RegionIds): Id {
  if (level === 'province') return countryId
  return level === 'city' ? region.province_id : region.city_id
}

/** The region with another choice at a level, and none below it. */
export function withRegion<Region extends RegionIds>(
  region: Region,
  level: RegionLevel,
  { text, value }: RegionOption,
): Region {
  const changed = { ...region, [level]: text, [`${level}_id`]: value }
  for (const lower of levelsBelow(level)) Object.assign(changed, { [lower]: '', [`${lower}_id`]: '' })
  return changed
}

/** Without the names, as lists are asked for by region. */
export function regionIds({ province_id, city_id, area_id }: RegionIds): RegionIds {
  return { province_id, city_id, area_id }
}
