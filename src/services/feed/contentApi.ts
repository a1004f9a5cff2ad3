import { apiPath } from '@/services/request/apiPath'
import { requestClient, type CallOptions, type QueryParams } from '@/services/request/client'
import type { ServerPage } from '@/services/request/pages'
import type { Fields, Id, Numeric } from '@/services/values/fields'
import { withContentChange } from './contentChange'
import type { CommentRecord, ContentRecord } from './records'

/** Whatever stands in the feed is read by this call; the query chooses the shape of some records. */
export const readContent = async <Row>(id: Id, params: QueryParams, options?: CallOptions) =>
  requestClient.get<Row>(apiPath`/content/detail/${id}`, params, options)

export interface NewComment {
  content: string
  content_id: Id
  /** Empty for a comment on the post itself. */
  reply_comment_id: Id
  is_reply: 0 | 1
}

/** Posts of every kind, their comments and likes, and what is new since a date. */
export const contentApi = {
  detail: (id: Id, options?: CallOptions) =>
    readContent<ContentRecord>(id, { version: 'v2' }, options),
  comments: (params: QueryParams, options?: CallOptions) =>
    requestClient.get<ServerPage<CommentRecord>>('/content/comment/list', params, options),
  addComment: (comment: NewComment) => requestClient.post('/content/comment/add', comment),
  toggleContentLike: async (id: Id) => requestClient.post(apiPath`/content/like/${id}`),
  toggleCommentLike: async (id: Id) => requestClient.post(apiPath`/content/comment/like/${id}`),
  deleteComment: async (id: Id) => requestClient.delete(apiPath`/content/comment/${id}`),
  deleteContent: (id: Id, type = 'content') =>
    withContentChange(async () => requestClient.delete(apiPath`/content/delete/${id}`), {
      type,
      operation: 'delete',
      id,
    }),
  redDotNum: (date: string) =>
    requestClient.get<Fields<Record<'telNum' | 'carNum' | 'pNum', Numeric>> | null>(
      '/content/red/num',
      { date },
    ),
  activityRedDot: (params: QueryParams) =>
    requestClient.get<Fields<{ is_red: Numeric }> | null>('/third/content/red', params),
}
