import { formApi } from '@/services/catalog/api'
import type { ContactRecord } from '@/services/contacts/records'
import type { KeywordRecord } from '@/services/people/records'
import { currentMemberId } from '@/services/profile/memberId'
import { requestClient, type CallOptions, type QueryParams } from '@/services/request/client'
import { findRow } from '@/services/request/findRow'
import { inDoubt, unlessDone } from '@/services/request/lostAnswer'
import type { ServerPage } from '@/services/request/pages'
import { firstPresent, toText, type Fields, type Id } from '@/services/values/fields'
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

interface FollowChange {
  concern_id: Id
  /** 1 a member, 2 an operated account. */
  type: 1 | 2
  operate_type: 'add' | 'cancel'
}

/** The other's chat account, in which the friendship has to change as well. */
type FriendshipChange = Fields<{ uni_im_uid: Id }> | null

const changeFriendship = (change: FriendRequest | FriendReply) =>
  requestClient.post<FriendshipChange>('/user/friend/relate/apply', change)

const concernList = (params: QueryParams) =>
  requestClient.get<ServerPage<FriendRecord>>('/circle/concern/list', params)

async function isFollowed({ concern_id, type: user_type }: FollowChange): Promise<boolean> {
  const own = { user_id: currentMemberId(), data_type: 1, user_type, name: '', sortOrder: 'desc' }
  const isMeant = ({ concern_id: id, operate_user, user }: FriendRecord) =>
    toText(firstPresent(id, operate_user?.id, user?.id)) === toText(concern_id)
  return (await findRow((page) => concernList({ ...own, ...page }), isMeant)) !== undefined
}

/** Friends, friend requests and follows, and the tags by which people are found. */
export const relationshipApi = {
  nearby: (params: QueryParams) =>
    requestClient.get<ServerPage<ContactRecord>>('/user/map/list', params),
  nearbyKeywords: (params: QueryParams) =>
    requestClient.get<KeywordRecord[]>('/user/key/search', params),
  friends: (params?: QueryParams, options?: CallOptions) =>
    requestClient.get<ServerLetterGroup[]>('/user/friend/list', params, options),
  deleteFriend: async ({ friend_user_id }: { friend_user_id?: Id | null }) => {
    const friendId = toText(friend_user_id).trim()
    if (!friendId) throw new Error('缺少好友用户信息，请刷新后重试')
    const path = '/user/friend/relate/delete'
    return requestClient.delete<FriendshipChange>(path, { friend_user_id: friendId })
  },
  friendRequests: (params: QueryParams) =>
    requestClient.get<ServerPage<FriendRecord>>('/user/friend/relate/apply/list', params),
  replyFriendRequest: (reply: FriendReply) => changeFriendship(reply),
  /** Nobody but the other can read what was asked of them. */
  applyFriend: (request: FriendRequest) => changeFriendship(request).catch(inDoubt),
  interestTags: formApi.hobbies,
  industryTags: formApi.hobbies,
  concernList,
  concernOperate: (change: FollowChange) =>
    requestClient
      .post('/circle/concern/operate', change)
      .catch((error) =>
        unlessDone(error, async () => (await isFollowed(change)) === (change.operate_type === 'add')),
      ),
}
