import type { ContactRecord } from '@/services/contacts/records'
import { requestClient, type CallOptions, type QueryParams } from '@/services/request/client'
import type { ServerPage } from '@/services/request/pages'
import { toText, type Id } from '@/services/values/fields'
import type { FriendRecord, ServerLetterGroup } from './records'

/** Requests and replies share one path; the type tells them apart: 2 asks, 3 agrees, 4 refuses. */
interface FriendRequest {
  type: 2
  friend_user_id?: Id
  /** Instead of the id, when only the other's chat account is known. */
  accid?: Id
  msg?: string
}

interface FriendReply {
  type: 3 | 4
  friend_user_id: Id
  /** Why it is refused. */
  msg?: string
}

/** Friends, friend requests and follows, and the tags by which people are found. */
export const relationshipApi = {
  nearby: (params: QueryParams) =>
    requestClient.get<ServerPage<ContactRecord>>('/user/map/list', params),
  nearbyKeywords: (params: QueryParams) => requestClient.get('/user/key/search', params),
  friends: (params: QueryParams, options?: CallOptions) =>
    requestClient.get<ServerLetterGroup[]>('/user/friend/list', params, options),
  deleteFriend: async ({ friend_user_id }: { friend_user_id?: Id | null }) => {
    const friendId = toText(friend_user_id).trim()
    if (!friendId) throw new Error('缺少好友用户信息，请刷新后重试')
    return requestClient.delete('/user/friend/relate/delete', { friend_user_id: friendId })
  },
  friendRequests: (params: QueryParams) =>
    requestClient.get<ServerPage<FriendRecord>>('/user/friend/relate/apply/list', params),
  replyFriendRequest: (reply: FriendReply) =>
    requestClient.post('/user/friend/relate/apply', reply),
  applyFriend: (request: FriendRequest) =>
    requestClient.post('/user/friend/relate/apply', request),
  interestTags: (params: QueryParams) => requestClient.get('/tag/list', params),
  industryTags: (params: QueryParams) => requestClient.get('/tag/list', params),
  concernList: (params: QueryParams) =>
    requestClient.get<ServerPage<FriendRecord>>('/circle/concern/list', params),
  concernOperate: (change: object) => requestClient.post('/circle/concern/operate', change),
}
