import type { Company, Member } from './member'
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

export type Location = Pick<
  Company,
  'province' | 'city' | 'address' | 'latitude' | 'longitude'
>

/** What an activity has besides the fields of a post. */
export interface Activity {
  begin_at: string
  end_at: string
  apply_end_at: string
  /** How many can take part. */
  number: string
  /** What those who sign up can choose from, joined by commas. */
  group: string
  /** "1" for all members, "2" for certified ones. */
  apply_user_type: string
  is_show: number
}

export interface Content {
  id: number
  data_type: 'dynamic' | 'telegram' | 'activities'
  /** The author: a member or an official account. */
  user_id?: number
  operation_user_id?: number
  title: string
  content: string
  desc?: string
  cover?: string
  activity?: Activity
  /** The goods that a post is about. */
  goods_id?: number
  imgs: string[]
  videos: Video[]
  tag_ids: number[]
  topics: string[]
  locations: Location | null
  is_top: 0 | 1
  view: number
  created_at: string
}

export interface Comment {
  id: number
  content_id: number
  user_id: number
  content: string
  /** The comment of the first level that this one stands under. */
  parent_id?: number
  /** The comment that this one answers. */
  reply_to_id?: number
  created_at: string
}

export interface Like {
  id: number
  member_id: number
  target: 'content' | 'comment'
  target_id: number
}

export function likesOf(world: World, target: Like['target'], target_id: number): Like[] {
  return world.likes.where((like) => like.target === target && like.target_id === target_id)
}

/** Likes, or takes the like back. */
export function toggleLike(
  world: World,
  member: Member,
  target: Like['target'],
  target_id: number,
): void {
  const like = likesOf(world, target, target_id).find(({ member_id }) => member_id === member.id)
  if (like) world.likes.remove(({ id }) => id === like.id)
  else world.likes.add({ member_id: member.id, target, target_id })
}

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
    created_at: timeText(world.now()),
  })
}

/** Removes a comment with the answers under it. */
export function removeComment(world: World, comment: Comment): void {
  const isGone = (row: Comment) => row.id === comment.id || row.parent_id === comment.id
  const gone = world.comments.where(isGone).map(({ id }) => id)
  world.likes.remove((like) => like.target === 'comment' && gone.includes(like.target_id))
  world.comments.remove(isGone)
}

export function removeContent(world: World, content: Content): void {
  for (const comment of world.comments.where(({ content_id }) => content_id === content.id)) {
    removeComment(world, comment)
  }
  world.likes.remove((like) => like.target === 'content' && like.target_id === content.id)
  world.contents.remove(({ id }) => id === content.id)
}
