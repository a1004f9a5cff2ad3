import { homeApi } from '@/services/feed/homeApi'
import type { KeywordRecord } from '@/services/people/records'
import { requestClient, type QueryParams } from '@/services/request/client'
import type { Numeric } from '@/services/values/fields'

/** One kind of things to search: people, organisations, or posts of a type. */
export interface SearchTab {
  /** "user", "branch", "commerce_club", or the type of posts. */
  value: string
  label: string
  /** 1 finds only posts of those whom the member follows. */
  is_concern?: Numeric | null
}

const organizations = { sortBy: 'number', sortOrder: 'asc', full_address: '', city_id: '' }

export const searchApi = {
  tabs: () => requestClient.get<SearchTab[]>('/circle/search/type', { version: 'v2' }),
  /** What many search for among the posts of a type. */
  hotKeywords: (data_type: string) =>
    requestClient.get<KeywordRecord[]>('/circle/search/keyword', { data_type, limit: 5 }),
  feed: (params: QueryParams) =>
    homeApi.homeFeed({ sortBy: 'id', sortOrder: 'desc', is_recommend: 0, ...params }),
  branches: (params: QueryParams) => homeApi.alliances({ ...organizations, ...params }),
  commerceClubs: (params: QueryParams) => homeApi.businessAssociations({ ...organizations, ...params }),
}
