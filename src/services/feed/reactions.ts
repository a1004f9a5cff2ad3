import { currentMemberId } from '@/services/profile/memberId'
import { entriesOf, firstPresent, toNumber, toText } from '@/services/values/fields'
import type { ContentRecord } from './records'

/** Whatever says whether its viewer likes it. */
export interface Likeable {
  /** Who was told so; empty for a guest, who likes nothing. */
  viewerId: string
  liked: boolean
}

/** What a guest saw doesn't tell whether the member likes it already. */
export const isOwnView = ({ viewerId }: Likeable): boolean => viewerId !== '' && viewerId === currentMemberId()

/** What others did with a post, as read from the record of this one alone. */
export function reactionsTo(record: ContentRecord, viewerId: string) {
  return {
    viewerId,
    liked: toNumber(record.is_user_like) !== 0 || isLikedBy(record.content_like, viewerId),
    likeCount: toNumber(firstPresent(record.like_number, likersOf(record.content_like).length)),
    commentCount: toNumber(record.comment_count),
  }
}

export function isLikedBy(likes: ContentRecord['content_like'], viewerId: string): boolean {
  return (
    viewerId !== '' &&
    likersOf(likes).some(({ user_id, user, id }) => toText(firstPresent(user_id, user?.id, id)) === viewerId)
  )
}

function likersOf(likes: ContentRecord['content_like']) {
  return Array.isArray(likes) ? entriesOf(likes) : []
}
