import { requestClient, type CallOptions, type QueryParams } from '@/services/request/client'

const carousel = (position: number) =>
  requestClient.get('/carousel/list', { position, sortBy: 'sort', sortOrder: 'desc' })

/** Feed, banners, people on the map, organisations and unread notices. */
export const homeApi = {
  homeFeed: (params: QueryParams, options?: CallOptions) =>
    requestClient.get('/circle/list', params, options),
  homeCarousel: () => carousel(3),
  homeAdvertisement: () => carousel(5),
  homeTopNews: () => requestClient.get('/circle/top/data'),
  nearbyContacts: (params: QueryParams) => requestClient.get('/user/map/list', params),
  nearbyContactMarkers: (params: QueryParams) => requestClient.get('/user/map/marker', params),
  privateContacts: (params: QueryParams) => requestClient.get('/user/private/map/list', params),
  nearbyContactKeywords: (params: QueryParams) => requestClient.get('/user/key/search', params),
  privateContactKeywords: (params: QueryParams) =>
    requestClient.get('/user/private/map/user/keyword', params),
  alliances: (params: QueryParams) => requestClient.get('/branch/list', params),
  businessAssociations: (params: QueryParams) => requestClient.get('/commerce/club/list', params),
  cities: () => requestClient.get('/region/type/list', { type: 2 }),
  unreadMessages: () => requestClient.get('/msg/unread/list'),
}
