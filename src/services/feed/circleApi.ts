import { requestClient, type QueryParams } from '@/services/request/client'
import type { ServerPage } from '@/services/request/pages'
import type { Fields } from '@/services/values/fields'
import { withContentChange } from './contentChange'
import type { LikerRecord, OrganizationInfo } from './records'

export const circleApi = {
  publish: (post: object) =>
    withContentChange(() => requestClient.post('/circle/add', post), {
      type: 'dynamic',
      operation: 'publish',
    }),
  /** The organisations in whose name the member may post. */
  clubList: () =>
    requestClient.get<Fields<Record<'branch' | 'club', OrganizationInfo[]>>>('/circle/club/list'),
  likeUsers: (params: QueryParams) =>
    requestClient.get<ServerPage<LikerRecord>>('/content/like/user', params),
}
