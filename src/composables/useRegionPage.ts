import { watch } from 'vue'
import type { Region } from '@/services/catalog/api'
import { navigation } from '@/services/navigation'
import type { RegionRecord } from '@/services/people/records'
import { regionLevels } from '@/services/values/regions'
import { usePage } from '@/shell/pages/page'
import { topPage } from '@/shell/pages/stack'
import { store } from '@/store'

const handOver = (data: Region[]) => store.commit('register/SET_REGISTER_STATE', { state: 'registerRegion', data })

/** The page on which regions are chosen hands its choice over through the store. */
export function useRegionPage(take: (region: RegionRecord) => void) {
  const page = usePage()

  function chooseRegion(): Promise<void> {
    handOver([])
    return navigation.push('/pagesRegistered/region')
  }

  watch(
    () => (topPage() === page ? store.state.register.registerRegion : null),
    (chosen) => {
      if (!chosen?.length) return
      const region: RegionRecord = {}
      for (const { id, region_name, type } of chosen) {
        const level = regionLevels[type - 1]
        if (level) Object.assign(region, { [level]: region_name, [`${level}_id`]: id })
      }
      handOver([])
      take(region)
    },
  )

  return { chooseRegion }
}
