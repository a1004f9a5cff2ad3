import { apiPath } from '@/services/request/apiPath'
import { requestClient, type CallOptions, type QueryParams } from '@/services/request/client'
import type { Id } from '@/services/values/fields'
import { withContentChange } from './contentChange'

/** Posts of every kind, their comments and likes, and what is new since a date. */
export const contentApi = {
  detail: async (id: Id, options?: CallOptions) =>
    requestClient.get(apiPath`/content/detail/${id}`, { version: 'v2' }, options),
  comments: (params: QueryParams, options?: CallOptions) =>
    requestClient.get('/content/comment/list', params, options),
  addComment: (comment: object) => requestClient.post('/content/comment/add', comment),
  toggleContentLike: async (id: Id) => requestClient.post(apiPath`/content/like/${id}`),
  toggleCommentLike: async (id: Id) => requestClient.post(apiPath`/content/comment/like/${id}`),
  deleteComment: async (id: Id) => requestClient.delete(apiPath`/content/comment/${id}`),
  deleteContent: (id: Id, type = 'content') =>
    withContentChange(async () => requestClient.delete(apiPath`/content/delete/${id}`), {
      type,
      operation: 'delete',
      id,
    }),
  redDotNum: (date: string) => requestClient.get('/content/red/num', { date }),
  activityRedDot: (params: QueryParams) => requestClient.get('/third/content/red', params),
}
