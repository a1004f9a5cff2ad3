import { ref, shallowRef } from 'vue'
import { formApi, type Region } from '@/services/catalog/api'
import { entriesOf, type Id } from '@/services/values/fields'
import { onBackPress } from '@/shell/pages/page'

const countryId = '1'
const districtType = 3

/** The way from a province down to a district. A back press goes up a level before it leaves the page. */
export function useRegionPath(finish: (path: Region[]) => void) {
  /** The lists that were opened, the provinces first. */
  const levels = shallowRef<Region[][]>([])
  /** The region whose list is under way. */
  const opening = ref<Id>()
  const hasFailed = ref(false)
  /** What was chosen in each of them. Some districts belong to no city. */
  let path: Region[] = []

  async function open(parentId: Id): Promise<void> {
    if (opening.value === parentId) return
    opening.value = parentId
    hasFailed.value = false
    try {
      const { data } = await formApi.regions({ parent_id: parentId })
      if (opening.value === parentId) levels.value = [...levels.value, toRegions(data)]
    } catch {
      if (opening.value === parentId) hasFailed.value = true
    }
    if (opening.value === parentId) opening.value = undefined
  }

  /** Takes the place of what was chosen in the same list before, and below it. */
  function choose(region: Region): void {
    path = [...path.slice(0, levels.value.length - 1), region]
    if (region.type === districtType) finish(path)
    else void open(region.id)
  }

  onBackPress((source) => {
    if (source === 'app' || levels.value.length < 2) return false
    levels.value = levels.value.slice(0, -1)
    opening.value = undefined
    return true
  })

  return {
    levels,
    opening,
    hasFailed,
    load: () => open(countryId),
    choose,
  }
}

/** The server sends the type as a text in places. */
function toRegions(data: Region[]): Region[] {
  return entriesOf(data).map((region) => ({ ...region, type: Number(region.type) }))
}
