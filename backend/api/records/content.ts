import type { World } from '../../world'
import { savedContactOf } from '../../world/contact'
import { likesOf, type Comment, type Content, type Like } from '../../world/content'
import type { Member } from '../../world/member'
import { followOf, friendshipOf } from '../../world/relation'
import { accountRecord, badgesOf, companyRecord, userRecord } from './member'

const newestFirst = (one: { created_at: string }, other: { created_at: string }) =>
  other.created_at.localeCompare(one.created_at)

/** Likes of a content or comment as the viewer sees them. */
function likeFields(
  world: World,
  viewer: Member | undefined,
  target: Like['target'],
  id: number,
) {
  const likes = likesOf(world, target, id)
  return {
    is_user_like: likes.some(({ member_id }) => member_id === viewer?.id),
    like_number: likes.length,
    likers: likes.flatMap(({ member_id }) => {
      const member = world.members.get(member_id)
      return member ? [{ user_id: member.id, user: { id: member.id, name: member.name } }] : []
    }),
  }
}

/** A post for one viewer; lists and the detail page read the same record. */
export function contentRecord(world: World, viewer: Member | undefined, content: Content) {
  const { tag_ids, ...fields } = content
  const { likers, ...likes } = likeFields(world, viewer, 'content', content.id)
  const comments = world.comments.where((comment) => comment.content_id === content.id)
  return {
    ...fields,
    ...authorFields(world, viewer, content),
    shareTitle: content.title,
    user_goods: world.goods.get(content.goods_id),
    tags: tag_ids.flatMap((id) => world.tags.get(id)?.tag_name ?? []),
    ...likes,
    content_like: likers,
    content_like_data: likers,
    comment_count: comments.length,
    comment: comments
      .filter(({ parent_id }) => parent_id === undefined)
      .sort(newestFirst)
      .slice(0, 3)
      .map((comment) => commentRecord(world, viewer, comment)),
  }
}

function authorFields(world: World, viewer: Member | undefined, content: Content) {
  const member = world.members.get(content.user_id)
  if (member) {
    return {
      user: userRecord(member),
      company: companyRecord(member.company),
      ...badgesOf(member),
      is_own: member.id === viewer?.id ? 1 : 0,
      is_my_collect: savedContactOf(world, viewer, member) ? 1 : 0,
      is_friends: friendshipOf(world, viewer, member) ? 1 : 0,
      is_concern: followOf(world, viewer, member, 1) ? 1 : 0,
    }
  }
  const account = world.accounts.get(content.operation_user_id)
  return {
    operate_user: account && accountRecord(account),
    is_own: 0,
    is_my_collect: 1,
    is_friends: 3,
    is_concern: account && followOf(world, viewer, account, 2) ? 1 : 0,
  }
}

export interface CommentRecord {
  [field: string]: unknown
  reply_comment: CommentRecord[]
}

/** A comment with the answers under it. */
export function commentRecord(
  world: World,
  viewer: Member | undefined,
  comment: Comment,
): CommentRecord {
  const author = world.members.get(comment.user_id)
  const answered = world.members.get(world.comments.get(comment.reply_to_id)?.user_id)
  const { likers, ...likes } = likeFields(world, viewer, 'comment', comment.id)
  return {
    id: comment.id,
    content_id: comment.content_id,
    content: comment.content,
    created_at: comment.created_at,
    user_id: comment.user_id,
    user: author && userRecord(author),
    company: author && companyRecord(author.company),
    ...(author && badgesOf(author)),
    ...likes,
    like_data: likers,
    can_del: canDelete(world, viewer, comment) ? 1 : 0,
    reply_user: answered ? { id: answered.id, name: answered.name } : null,
    reply_comment: world.comments
      .where(({ parent_id }) => parent_id === comment.id)
      .map((reply) => commentRecord(world, viewer, reply)),
  }
}

/** The writer may delete a comment, and so may the author of the post above it. */
export const canDelete = (world: World, viewer: Member | undefined, comment: Comment): boolean =>
  viewer !== undefined &&
  [comment.user_id, world.contents.get(comment.content_id)?.user_id].includes(viewer.id)
