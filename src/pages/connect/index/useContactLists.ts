import { reactive, type Ref } from 'vue'
import { usePagedList } from '@/composables/usePagedList'
import { personKey, toContactCard, type ContactMode } from '@/services/contacts/records'
import { homeApi } from '@/services/feed/homeApi'
import type { MapPoint } from '@/services/location/coordinates'
import type { Id } from '@/services/values/fields'

export type NearbyFilter = 'fellow' | 'collected' | 'school' | 'authenticated'

/** Members around a point, and the member's own contacts from there, each in a list of its own. */
export function useContactLists(center: Readonly<Ref<MapPoint>>, tagIds: Readonly<Ref<Id[]>>) {
  const filters = reactive<Record<NearbyFilter, boolean>>({
    fellow: false,
    collected: false,
    school: false,
    authenticated: false,
  })
  const around = () => ({ lat: center.value.latitude, lng: center.value.longitude })

  const lists = {
    nearby: usePagedList(homeApi.nearbyContacts, {
      limit: 20,
      criteria: () => ({
        ...around(),
        relate_type: 'all',
        is_fellow: Number(filters.fellow),
        is_my_collect: Number(filters.collected),
        is_school: Number(filters.school),
        is_auth: Number(filters.authenticated),
      }),
      toItem: (row) => toContactCard(row),
      keyOf: personKey,
    }),
    private: usePagedList(homeApi.privateContacts, {
      limit: 20,
      criteria: () => ({ ...around(), keyword: '', pu_tags: tagIds.value }),
      toItem: (row) => toContactCard(row, 'private'),
      keyOf: personKey,
    }),
  }
  const outdated = new Set<ContactMode>()

  function reload(mode: ContactMode): Promise<void> {
    outdated.delete(mode)
    return lists[mode].search()
  }

  /** Reads again all that is shown, so that members keep their place. */
  function refresh(mode: ContactMode): Promise<void> {
    outdated.delete(mode)
    return lists[mode].refresh()
  }

  /** Loads a list that is opened, unless it is up to date. */
  async function open(mode: ContactMode): Promise<void> {
    const { state, error } = lists[mode]
    const isLoaded = state.loading || (state.initialized && !error.value)
    if (!isLoaded || outdated.has(mode)) await refresh(mode)
  }

  return {
    filters,
    lists,
    reload,
    refresh,
    open,
    /** What is shown stays until the list is opened again, which loads it anew. */
    markOutdated: (mode: ContactMode) => void outdated.add(mode),
  }
}
