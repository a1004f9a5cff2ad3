import { guestReadableRequest, requestClient } from '@/services/request/client'
import type { ServerPage } from '@/services/request/pages'
import type { Id } from '@/services/values/fields'
import type { Achievement, Prize } from './records'

type PageQuery = { page: number; limit: number }
/** Whose medals; the member's own when left out. */
type Owner = { user_id?: Id }

/** Medals for bringing people in, and the prizes that come with them. */
export const achievementApi = {
  /** All medals, with what the member has of each. */
  achievements: (query: PageQuery & Owner) =>
    requestClient.get<ServerPage<Achievement>>(
      '/achievement/list',
      { ...query, sortBy: 'type_value', sortOrder: 'desc' },
      guestReadableRequest,
    ),
  /** Those that the member holds. */
  myAchievements: (query: Partial<PageQuery> & Owner = {}) =>
    requestClient.get<ServerPage<Achievement>>(
      '/achievement/my/list',
      { page: 1, limit: 9999, sortBy: 'id', sortOrder: 'desc', ...query },
      guestReadableRequest,
    ),
  myEquities: (query: PageQuery) =>
    requestClient.get<ServerPage<Prize>>('/achievement/my/equity', { ...query, sortBy: 'status', sortOrder: 'asc' }),
  achievementDetail: (query: { id: Id }) =>
    requestClient.get<Achievement | null>('/achievement/detail', query, guestReadableRequest),
}
