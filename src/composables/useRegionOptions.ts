import { reactive } from 'vue'
import type { Region } from '@/services/catalog/api'
import { entriesOf, type Id } from '@/services/values/fields'
import { levelsBelow, type RegionLevel, type RegionOption } from '@/services/values/regions'

export type RegionLoader = (parentId: Id) => Promise<{ data: Pick<Region, 'id' | 'region_name'>[] }>

/** Options of a region picker; each parent is asked for once. */
export function useRegionOptions(loader: RegionLoader, onError?: (error: unknown) => void) {
  const options = reactive<Record<RegionLevel, RegionOption[]>>({ province: [], city: [], area: [] })
  /** The parent that a level is for; an answer for another one comes too late. */
  const wanted: Partial<Record<RegionLevel, Id>> = {}
  const requests = new Map<Id, Promise<RegionOption[]>>()

  /** Finished requests stay, failed ones don't. */
  function optionsBelow(parentId: Id): Promise<RegionOption[]> {
    const known = requests.get(parentId)
    if (known) return known
    const request = loader(parentId).then(({ data }) =>
      entriesOf(data).map(({ id, region_name }) => ({ text: region_name, value: id })),
    )
    requests.set(parentId, request)
    request.catch(() => requests.delete(parentId))
    return request
  }

  async function load(
    level: RegionLevel,
    parentId: Id | null | undefined,
    silent = false,
  ): Promise<RegionOption[]> {
    if (!parentId) return []
    wanted[level] = parentId
    try {
      const found = await optionsBelow(parentId)
      if (wanted[level] === parentId) options[level] = found
      return found
    } catch (error) {
      if (!silent && wanted[level] === parentId) onError?.(error)
      return []
    }
  }

  function preload(level: RegionLevel, parentId: Id | null | undefined): void {
    if (!options[level].length) void load(level, parentId, true)
  }

  function clearBelow(level: RegionLevel): void {
    for (const lower of levelsBelow(level)) {
      options[lower] = []
      delete wanted[lower]
    }
  }

  return { options, load, preload, clearBelow }
}
