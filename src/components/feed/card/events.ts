import type { UserTarget } from '@/composables/useUserCardActions'
import type { FeedCard, FeedGoods } from '@/services/feed/cards'
import type { CommentPreview } from '@/services/feed/comments'
import type { Id } from '@/services/values/fields'

/** What a card tells its page. */
export type FeedCardEvents = {
  playVideo: [id: Id]
  openDetail: [item: FeedCard]
  openActivityDetail: [activity: { id: Id }]
  activityAction: [item: FeedCard]
  activityParticipants: [activity: { id: Id }]
  like: [item: FeedCard]
  comment: [target: { item: FeedCard; comment?: CommentPreview }]
  share: [item: FeedCard]
  goodsConsult: [goods: FeedGoods]
  addCollect: [item: FeedCard]
  viewCard: [item: FeedCard]
  sayHi: [item: FeedCard]
  viewUser: [target: UserTarget]
  openGoods: [goods: FeedGoods]
}
