import type { World } from '../../world'
import { activityStatus, applicationsTo, type Application } from '../../world/activity'
import { savedContactOf } from '../../world/contact'
import { commentsOn, type Comment, type Content } from '../../world/content'
import type { Member } from '../../world/member'
import { followOf, friendshipOf } from '../../world/relation'
import { accountRecord, badgesOf, companyRecord, userRecord } from './member'

/** Likes of a content or comment as the viewer sees them. */
function likeFields(world: World, viewer: Member | undefined, { liked_by }: Content | Comment) {
  return {
    is_user_like: viewer !== undefined && liked_by.has(viewer.id),
    like_number: liked_by.size,
    likers: [...liked_by].flatMap((user_id) => {
      const member = world.members.get(user_id)
      return member ? [{ user_id, user: { id: user_id, name: member.name } }] : []
    }),
  }
}

/** A post for one viewer; lists and the detail page read the same record. */
export function contentRecord(world: World, viewer: Member | undefined, content: Content) {
  const { tag_ids, goods_id, organization_id: _, liked_by: __, ...fields } = content
  const { likers, ...likes } = likeFields(world, viewer, content)
  const comments = commentsOn(world, content)
  return {
    ...fields,
    ...authorFields(world, viewer, content),
    ...organizationFields(world, content),
    ...activityFields(world, viewer, content),
    shareTitle: content.title,
    user_goods: world.goods.get(goods_id),
    tags: tag_ids.flatMap((id) => world.tags.get(id)?.tag_name ?? []),
    ...likes,
    content_like: likers,
    content_like_data: likers,
    comment_count: comments.length,
    comment: comments
      .filter(({ parent_id }) => parent_id === undefined)
      .slice(-3)
      .toReversed()
      .map((comment) => commentRecord(world, viewer, comment, comments)),
  }
}

/** A post of a branch or chamber stands under its name. */
function organizationFields(world: World, { organization_id }: Content) {
  const organization = world.organizations.get(organization_id)
  if (!organization) return {}
  const { id, kind } = organization
  return kind === 'branch'
    ? { branch_id: id, branch_info: organization }
    : { commerce_club_id: id, commerce_club_info: organization }
}

function activityFields(world: World, viewer: Member | undefined, content: Content) {
  const { id, activity } = content
  if (!activity) return {}
  const applications = applicationsTo(world, content)
  return {
    activity: { ...activity, content_id: id },
    activityApplyUsers: applications.map((application) => applicantRecord(world, application)),
    currentApply: null,
    ...activityStatus(world, activity, applications, viewer),
  }
}

function applicantRecord(world: World, { id, user_id }: Application) {
  const member = world.members.get(user_id)
  const { job_name: job, company_name } = member?.company ?? {}
  return { id, user_id, job, company_name, user: member && userRecord(member) }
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

/** A comment with the answers under it, found among all comments of its post. */
export function commentRecord(
  world: World,
  viewer: Member | undefined,
  comment: Comment,
  comments: Comment[],
): CommentRecord {
  const author = world.members.get(comment.user_id)
  const answered = world.members.get(world.comments.get(comment.reply_to_id)?.user_id)
  const { likers, ...likes } = likeFields(world, viewer, comment)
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
    reply_comment: comments
      .filter(({ parent_id }) => parent_id === comment.id)
      .map((reply) => commentRecord(world, viewer, reply, comments)),
  }
}

/** The writer may delete a comment, and so may the author of the post above it. */
export const canDelete = (world: World, viewer: Member | undefined, comment: Comment): boolean =>
  viewer !== undefined &&
  [comment.user_id, world.contents.get(comment.content_id)?.user_id].includes(viewer.id)
