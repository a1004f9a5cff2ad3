import { computed, onScopeDispose, reactive, ref, watch } from 'vue'
import type { ContactCardView, ContactMode } from '@/services/contacts/records'
import { homeApi } from '@/services/feed/homeApi'
import { feedback } from '@/services/feedback/feedback'
import { bootstrapApp } from '@/services/lifecycle'
import { onPageUnauthorized } from '@/services/lostSession'
import { whenLeftForOtherTab } from '@/services/navigation'
import { storage, storageKeys } from '@/services/storage'
import { on } from '@/shell/events'
import { onHide, onLoad, onShow, usePage } from '@/shell/pages/page'
import { store } from '@/store'
import { useContactLists } from './useContactLists'
import { useContactTags } from './useContactTags'
import { useMapCenter } from './useMapCenter'
import type { useMapDialogs } from './useMapDialogs'
import { useMapMarkers } from './useMapMarkers'

export type NearbyFilter = 'fellow' | 'collected' | 'school' | 'authenticated'

const pageSize = 20

/** The tab's state: which people are shown, around which point, and when they are loaded anew. */
export function useConnectTab(dialogs: ReturnType<typeof useMapDialogs>) {
  const page = usePage()
  const segment = ref<ContactMode>('nearby')
  const filters = reactive<Record<NearbyFilter, boolean>>({
    fellow: false,
    collected: false,
    school: false,
    authenticated: false,
  })
  const isFirstLoad = ref(true)
  const isLocating = ref(false)
  let isGone = false

  const place = useMapCenter()
  const tags = useContactTags(dialogs, () => reload())
  const { lists, loadContacts, markOutdated, dropLists } = useContactLists(fetchPage, (items) =>
    map.prepareFaces(items),
  )
  const list = computed(() => lists[segment.value])
  const map = useMapMarkers(() => list.value.items, place)
  const memberId = computed(() =>
    store.getters['session/authenticated'] ? store.state.session.userId : '',
  )

  function fetchPage(wanted: ContactMode, number: number) {
    const { latitude: lat, longitude: lng } = place.center.value
    const query = { lat, lng, page: number, limit: pageSize }
    if (wanted === 'private') {
      return homeApi.privateContacts({ ...query, keyword: '', pu_tags: tags.selectedIds.value })
    }
    return homeApi.nearbyContacts({
      ...query,
      relate_type: 'all',
      is_fellow: Number(filters.fellow),
      is_my_collect: Number(filters.collected),
      is_school: Number(filters.school),
      is_auth: Number(filters.authenticated),
    })
  }

  const reload = ({ clear = false } = {}) => loadContacts(segment.value, { reset: true, clear })

  const otherSegment = () => (segment.value === 'nearby' ? 'private' : 'nearby')

  /** Holds the choice on a phone that has no room to store it. */
  let unstoredChoice: ContactMode | undefined

  function storeSegment(chosen: ContactMode): void {
    unstoredChoice = undefined
    try {
      storage.set(storageKeys.connectMapTab, chosen)
    } catch {
      unstoredChoice = chosen
    }
  }

  /** Guests have no contacts of their own; what they had chosen as a member stays stored. */
  function storedSegment(): ContactMode {
    const chosen = unstoredChoice ?? storage.get(storageKeys.connectMapTab, 'nearby')
    return chosen === 'private' && memberId.value ? 'private' : 'nearby'
  }

  async function switchTab(wanted: ContactMode): Promise<void> {
    if (wanted === 'private' && !dialogs.requestLogin()) return
    if (wanted === segment.value) return
    segment.value = wanted
    storeSegment(wanted)
    if (wanted === 'private') void tags.loadTags()
    if (!list.value.loaded && !list.value.loading) await reload()
  }

  function toggleFilter(filter: NearbyFilter): void {
    filters[filter] = !filters[filter]
    void loadContacts('nearby', { reset: true, clear: true })
  }

  async function chooseDestination(): Promise<void> {
    try {
      await place.chooseDestination()
    } catch {
      return feedback.toast('未选择目的地')
    }
    markOutdated(otherSegment())
    await reload()
  }

  async function backToMyLocation(): Promise<void> {
    if (isLocating.value) return
    isLocating.value = true
    const before = segment.value
    try {
      const point = await place.locateDevice({ automatic: false })
      if (!point || segment.value !== before) return
      place.standAt(point)
      markOutdated(otherSegment())
      await reload({ clear: true })
    } catch (error) {
      feedback.failure(error, '获取当前位置失败，请重试')
    } finally {
      isLocating.value = false
    }
  }

  async function refresh(): Promise<void> {
    if (!place.isDestination.value) await place.followDevice({ automatic: false })
    await reload()
  }

  /** Somebody was added to the member's book, changed or taken out of it. */
  function reloadAfterChange(): void {
    markOutdated(otherSegment())
    void reload()
    if (memberId.value) void tags.loadTags(true)
  }

  async function openFirst(): Promise<void> {
    await bootstrapApp().catch(() => {})
    segment.value = storedSegment()
    if (segment.value === 'private') void tags.loadTags()
    await place.followDevice()
    if (!isGone) await reload()
    isFirstLoad.value = false
    if (isGone) return
    for (const event of ['refresh', 'updateItem', 'removeItem'] as const) {
      onGone(on(`connectMy:${event}`, reloadAfterChange))
    }
    onGone(watch(memberId, startAnew))
  }

  /** What a member saw is nothing for the next one, or for a guest. */
  function startAnew(): void {
    dropLists()
    tags.forgetTags()
    segment.value = storedSegment()
    if (segment.value === 'private') void tags.loadTags()
    void reload()
  }

  function dropContact(contact: ContactCardView): void {
    lists.private.items = lists.private.items.filter(({ id }) => id !== contact.id)
    markOutdated('nearby')
    if (!lists.private.items.length) void loadContacts('private', { reset: true })
  }

  async function followMoves(): Promise<void> {
    const isHeld = () => isFirstLoad.value || place.isDestination.value || isLocating.value
    if (isHeld()) return
    const point = await place.locateDevice()
    if (!point || isHeld() || !place.hasMovedOn(point)) return
    place.standAt(point)
    markOutdated(otherSegment())
    await reload()
  }

  const endings: (() => void)[] = []
  const onGone = (end: () => void) => void endings.push(end)

  onLoad(() => {
    onGone(onPageUnauthorized(dialogs.showLogin))
    void openFirst()
  })
  onShow(() => {
    if (!isFirstLoad.value && storedSegment() !== segment.value) void switchTab(storedSegment())
    void followMoves()
  })
  onHide(() =>
    whenLeftForOtherTab(page.route, () => {
      place.beginFreshCycle()
      dialogs.forgetLogin()
    }),
  )
  onScopeDispose(() => {
    isGone = true
    dropLists()
    endings.forEach((end) => end())
  })
  onScopeDispose(
    on('app.networkReady', () => {
      if (!isFirstLoad.value && list.value.failed) void loadContacts(segment.value)
    }),
  )

  return {
    segment,
    filters,
    list,
    lists,
    isFirstLoad,
    isLocating,
    memberId,
    place,
    tags,
    map,
    switchTab,
    toggleFilter,
    chooseDestination,
    backToMyLocation,
    refresh,
    dropContact,
    loadMore: () => loadContacts(segment.value),
    bookChanged: () => markOutdated(otherSegment()),
  }
}
