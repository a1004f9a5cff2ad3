import { isOffline, isOver, type Activity } from './activity'
import { applicationsTo } from './application'
import type { Company, Member } from './member'
import type { RegionFields } from './region'
import { cancelSignUp } from './signUp'
import { timeText } from './time'
import type { World } from './world'

export interface Video {
  url: string
  cover: string
  time: number
  width: number
  height: number
  is_vertical: 0 | 1
}

export type Location = Pick<Company, 'province' | 'city' | 'address' | 'latitude' | 'longitude'> &
  Partial<RegionFields>

/** What a demand has besides the fields of a post. */
interface Demand {
  industry: string
  industry_id: number | ''
  contacts: string
  contact_number: string
  /** What the platform's reviewer says: 0 nothing yet, 1 approved, 2 refused. */
  status: 0 | 1 | 2
}

export interface Content {
  id: number
  data_type:
    | 'dynamic'
    | 'telegram'
    | 'tribes_news'
    | 'businesses'
    | 'activities'
    | 'tribe_activities'
    | 'video'
  /** The author: a member or an official account. */
  user_id?: number
  operation_user_id?: number
  /** In whose name the member posts: a branch, a chamber or both. */
  organization_ids: number[]
  title: string
  content: string
  desc?: string
  cover?: string
  activity?: Activity
  businesses?: Demand
  /** The poster of good news. */
  telegram?: { image: string }
  /** The goods that a post is about. */
  goods_id?: number
  imgs: string[]
  videos: Video[]
  tag_ids: number[]
  topics: string[]
  locations: Location | null
  is_top: 0 | 1
  is_pinned?: boolean
  /** 0 keeps it off the author's business card. */
  show_on_card?: 0 | 1
  view: number
  /** The members who like it, the first one first. */
  liked_by: Set<number>
  created_at: string
}

export type ActivityContent = Content & { activity: Activity }

export const isActivity = (content: Content): content is ActivityContent => content.activity !== undefined

export interface Comment {
  id: number
  content_id: number
  user_id: number
  content: string
  /** The comment of the first level that this one stands under. */
  parent_id?: number
  /** The comment that this one answers. */
  reply_to_id?: number
  liked_by: Set<number>
  created_at: string
}

/** 1 for what stands first among the news of its organisation. */
export const pinOf = ({ is_pinned }: Content): 0 | 1 => (is_pinned ? 1 : 0)

/** Until a demand is approved, only its author sees it. */
export const isPublic = ({ businesses }: Content): boolean => !businesses || businesses.status === 1

/** An activity that was taken offline opens only for those who know where it is. */
export const isListable = (content: Content): boolean =>
  isPublic(content) && !(content.activity && isOffline(content.activity))

/** Likes, or takes the like back. */
export function toggleLike({ liked_by }: Content | Comment, { id }: Member): void {
  if (!liked_by.delete(id)) liked_by.add(id)
}

export type Draft = Pick<Content, 'data_type'> & Partial<Content>

/** Adds a post that nobody has read yet. What the draft leaves out stays empty. */
export const publish = (world: World, draft: Draft): Content =>
  world.contents.add({
    title: '',
    content: '',
    imgs: [],
    videos: [],
    organization_ids: [],
    tag_ids: [],
    topics: [],
    locations: null,
    is_top: 0,
    view: 0,
    liked_by: new Set(),
    created_at: timeText(world.now()),
    ...draft,
  })

export const commentsOn = (world: World, { id }: Content): Comment[] =>
  world.comments.where(({ content_id }) => content_id === id)

export function addComment(
  world: World,
  member: Member,
  target: Content,
  content: string,
  replyTo?: Comment,
): Comment {
  return world.comments.add({
    content_id: target.id,
    user_id: member.id,
    content,
    parent_id: replyTo && (replyTo.parent_id ?? replyTo.id),
    reply_to_id: replyTo?.id,
    liked_by: new Set(),
    created_at: timeText(world.now()),
  })
}

/** Removes a comment with the answers under it. */
export function removeComment(world: World, comment: Comment): void {
  world.comments.remove(({ id, parent_id }) => [id, parent_id].includes(comment.id))
}

export function removeContent(world: World, content: Content): void {
  world.comments.remove(({ content_id }) => content_id === content.id)
  if (isActivity(content) && !isOver(world, content.activity)) {
    for (const application of applicationsTo(world, content)) cancelSignUp(world, application, '活动已取消')
  }
  world.applications.remove(({ content_id }) => content_id === content.id)
  world.lotteries.remove(({ content_id }) => content_id === content.id)
  world.contents.remove(({ id }) => id === content.id)
}
