import { toFriendItem, type FriendRecord, type RelationshipUser } from '@/services/friends/records'
import { officialName } from '@/services/people/officialName'

/** 1 whom somebody follows, 2 who follows somebody. */
export type FollowKind = 1 | 2

/** Somebody in a list of follows or fans, and whether the member follows them. */
export function toFollow(record: FriendRecord, kind: FollowKind): RelationshipUser {
  const item = { ...toFriendItem(record), isFollowing: isFollowed(record, kind) }
  if (!record.operate_user) return item
  return { ...item, tags: ['官方'], role: '', companyName: officialName(record.operate_user) }
}

/** Whoever stands among the follows is followed unless the server denies it; with fans it has to say so. */
function isFollowed({ concern_user_relate_count, fan_user_relate_count }: FriendRecord, kind: FollowKind): boolean {
  if (kind === 2) return Number(concern_user_relate_count) === 1
  const isDenied = (count: unknown) => count != null && Number(count) === 0
  return !isDenied(concern_user_relate_count) && !isDenied(fan_user_relate_count)
}
