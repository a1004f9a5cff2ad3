import { computed, ref, shallowRef } from 'vue'
import { usePagedList } from '@/composables/usePagedList'
import { usePhonePoint } from '@/composables/usePhonePoint'
import { usePostList } from '@/composables/usePostList'
import { toFeedCard } from '@/services/feed/cards'
import { cityCentre, type MapPoint } from '@/services/location/coordinates'
import { newestOnly } from '@/services/newestOnly'
import { toOrganizationCard, type OrganizationRecord } from '@/services/organizations/records'
import { companyPoint } from '@/services/profile/companyPoint'
import { searchApi, type SearchTab } from '@/services/search/api'
import { entriesOf, toNumber } from '@/services/values/fields'
import { hideKeyboard } from '@/shell/keyboard'
import { onLoad, onPullDownRefresh } from '@/shell/pages/page'

/** What a tab finds; any other value than these is a type of posts. */
const subjects = new Map<string | undefined, 'people' | 'alliance' | 'business'>([
  ['user', 'people'],
  ['branch', 'alliance'],
  ['commerce_club', 'business'],
])

/** Types of posts with cards of their own. */
const cardTypes = [
  'dynamic',
  'telegram',
  'businesses',
  'activity',
  'activities',
  'tribe_activities',
  'tribes_news',
]

/** The tabs of the search, and what the one that is open has found. */
export function useSearch() {
  const keyword = ref('')
  const tabs = shallowRef<SearchTab[]>([])
  const tabsFailed = ref(false)
  const tab = shallowRef<SearchTab>()
  const subject = computed(() => subjects.get(tab.value?.value) ?? 'posts')
  /** Posts are shown once they were searched for, the others at once. */
  const hasSearched = ref(false)
  const hotKeywords = shallowRef<string[]>([])
  const beginHotKeywords = newestOnly()
  const phonePoint = usePhonePoint(() => isOrganization() && organizations.refresh(), {
    automatic: true,
    patience: 2000,
  })
  /** Where the member is, else where their company is. */
  const locate = async (): Promise<MapPoint | undefined> => (await phonePoint()) ?? companyPoint()

  const posts = usePostList(searchApi.feed, {
    criteria: () => ({
      keyword: keyword.value.trim(),
      data_type: tab.value?.value,
      is_concern: toNumber(tab.value?.is_concern),
    }),
    toCard: (post) => toFeedCard(post, cardTypes.find((type) => type === tab.value?.value)),
  })

  const organizations = usePagedList(
    async ({ kind, ...query }: { kind: string; title: string; page: number; limit: number }) => {
      const { latitude: lat, longitude: lng } = (await locate()) ?? cityCentre
      const find = kind === 'alliance' ? searchApi.branches : searchApi.commerceClubs
      return find({ ...query, lat, lng })
    },
    {
      criteria: () => ({ kind: subject.value, title: keyword.value.trim() }),
      toItem: (row: OrganizationRecord) => toOrganizationCard(row),
      keyOf: ({ id }) => id ?? '',
    },
  )

  /** The tab for people searches by itself. */
  const isOrganization = () => subject.value === 'alliance' || subject.value === 'business'

  function searchAnew(): void {
    posts.clear()
    organizations.clear()
    hasSearched.value = Boolean(tab.value && subject.value === 'posts' && keyword.value.trim())
    if (hasSearched.value) void posts.search()
    if (isOrganization()) void organizations.search()
  }

  /** For a guest who has signed in, and who keeps their place. */
  async function refresh(): Promise<void> {
    if (hasSearched.value) await posts.refresh()
    if (isOrganization()) await organizations.refresh()
  }

  async function loadHotKeywords(): Promise<void> {
    const isNewest = beginHotKeywords()
    hotKeywords.value = []
    if (!tab.value || subject.value === 'people') return
    const { data } = await searchApi.hotKeywords(tab.value.value).catch(() => ({ data: [] }))
    if (isNewest()) hotKeywords.value = entriesOf(entriesOf(data).map((row) => row.keyword))
  }

  function openTab(value: string): void {
    if (value === tab.value?.value) return
    tab.value = tabs.value.find((candidate) => candidate.value === value)
    searchAnew()
    void loadHotKeywords()
  }

  async function loadTabs(): Promise<void> {
    tabsFailed.value = false
    const { data } = await searchApi.tabs().catch(() => ({ data: [] }))
    tabs.value = entriesOf(data)
    tabsFailed.value = !tabs.value.length
    if (tabs.value[0]) openTab(tabs.value[0].value)
  }

  function search(): void {
    if (!keyword.value.trim()) return
    hideKeyboard()
    searchAnew()
  }

  onLoad(() => {
    void locate()
    void loadTabs()
  })
  onPullDownRefresh(loadHotKeywords)

  return {
    keyword,
    tabs,
    tabsFailed,
    tab,
    subject,
    hasSearched,
    hotKeywords,
    locate,
    posts,
    organizations,
    refresh,
    loadTabs,
    openTab,
    search,

    searchHot(hot: string): void {
      keyword.value = hot
      search()
    },

    clear(): void {
      keyword.value = ''
      searchAnew()
    },
  }
}
