import { circleUserApi } from '@/services/people/api'
import { currentMemberId } from '@/services/profile/memberId'
import { requestClient, type QueryParams } from '@/services/request/client'
import type { ServerPage } from '@/services/request/pages'
import type { SendingTime } from '@/services/request/lostAnswer'
import { formatServerTime } from '@/services/values/dates'
import type { Fields } from '@/services/values/fields'
import { withContentChange } from './contentChange'
import { findOwn } from './ownRecords'
import type { ContentRecord, LikerRecord, OrganizationInfo } from './records'

/** Finds a post or an activity among what the member has published last. */
export const findPost = (post: object, began: SendingTime) => findOwn(newestOwn, post, began)

const newestOwn = () =>
  circleUserApi.userDynamics({ user_id: currentMemberId(), data_type: 'index', page: 1, limit: 10 })

export const circleApi = {
  publish: (post: object) =>
    withContentChange(() => requestClient.post('/circle/add', post), { type: 'dynamic', operation: 'publish' }),
  /** The organisations in whose name the member may post. */
  clubList: () =>
    requestClient.get<Fields<Record<'branch' | 'club', OrganizationInfo[]>>>('/circle/club/list'),
  /** Posts about a topic, which is given with its marks. */
  topic: (params: QueryParams & { topic: string }) =>
    requestClient.get<ServerPage<ContentRecord>>('/circle/topic', {
      sortBy: 'id',
      sortOrder: 'desc',
      request_time: formatServerTime(),
      is_all: 0,
      ...params,
    }),
  likeUsers: (params: QueryParams) =>
    requestClient.get<ServerPage<LikerRecord>>('/content/like/user', params),
}
