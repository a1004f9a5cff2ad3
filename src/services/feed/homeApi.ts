import type { Region } from '@/services/catalog/api'
import { privateMapApi } from '@/services/contacts/api'
import type { ContactRecord } from '@/services/contacts/records'
import { relationshipApi } from '@/services/friends/api'
import type { UnreadMessages } from '@/services/notices/records'
import type { OrganizationRecord } from '@/services/organizations/records'
import type { KeywordRecord } from '@/services/people/records'
import { requestClient, type CallOptions, type QueryParams } from '@/services/request/client'
import type { ServerPage } from '@/services/request/pages'
import type { BannerRecord } from './homeItems'
import type { ContentRecord } from './records'

const carousel = (position: number) =>
  requestClient.get<BannerRecord[]>('/carousel/list', { position, sortBy: 'sort', sortOrder: 'desc' })

/** Feed, banners, people on the map, organisations and unread notices. */
export const homeApi = {
  homeFeed: (params: QueryParams, options?: CallOptions) =>
    requestClient.get<ServerPage<ContentRecord>>('/circle/list', params, options),
  homeCarousel: () => carousel(3),
  homeAdvertisement: () => carousel(5),
  homeTopNews: () => requestClient.get<ContentRecord[]>('/circle/top/data'),
  nearbyContacts: relationshipApi.nearby,
  nearbyContactMarkers: (params: QueryParams) =>
    requestClient.get<ContactRecord[]>('/user/map/marker', params),
  privateContacts: (params: QueryParams) => privateMapApi.list(params),
  nearbyContactKeywords: relationshipApi.nearbyKeywords,
  privateContactKeywords: (params: QueryParams) =>
    requestClient.get<KeywordRecord[]>('/user/private/map/user/keyword', params),
  alliances: (params: QueryParams) =>
    requestClient.get<ServerPage<OrganizationRecord>>('/branch/list', params),
  businessAssociations: (params: QueryParams) =>
    requestClient.get<ServerPage<OrganizationRecord>>('/commerce/club/list', params),
  cities: () => requestClient.get<Region[]>('/region/type/list', { type: 2 }),
  unreadMessages: () => requestClient.get<UnreadMessages | null>('/msg/unread/list'),
}
