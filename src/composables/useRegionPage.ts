import { navigation } from '@/services/navigation'
import type { RegionRecord } from '@/services/people/records'
import { regionLevels } from '@/services/values/regions'
import { onShow } from '@/shell/pages/page'
import { store } from '@/store'

/** The page on which regions are chosen hands its choice over through the store. */
export function useRegionPage(take: (region: RegionRecord) => void) {
  let isChoosing = false

  function chooseRegion(): Promise<void> {
    store.commit('register/SET_REGISTER_STATE', { state: 'registerRegion', data: [] })
    isChoosing = true
    return navigation.push('/pagesRegistered/region')
  }

  onShow(() => {
    if (!isChoosing) return
    isChoosing = false
    const chosen = store.state.register.registerRegion
    if (!chosen?.length) return
    const region: RegionRecord = {}
    for (const { id, region_name, type } of chosen) {
      const level = regionLevels[type - 1]
      if (level) Object.assign(region, { [level]: region_name, [`${level}_id`]: id })
    }
    take(region)
  })

  return { chooseRegion }
}
