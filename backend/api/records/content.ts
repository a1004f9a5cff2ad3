import type { CommentRecord, ContentRecord } from '@/services/feed/records'
import { htmlToPlainText } from '@/services/values/texts'
import { cutText } from '@/shell/signs'
import type { World } from '../../world'
import { activityStatus, applicationsTo, type Application } from '../../world/application'
import { savedContactOf } from '../../world/contact'
import { commentsOn, isActivity, pinOf, type Comment, type Content } from '../../world/content'
import type { Company, Member } from '../../world/member'
import { followOf, friendshipOf } from '../../world/relation'
import { accountRecord, badgesOf, chatIdentityOf, userRecord } from './member'
import { organizationInfo } from './organization'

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
export function contentRecord(
  world: World,
  viewer: Member | undefined,
  content: Content,
): ContentRecord {
  const { tag_ids, goods_id, organization_ids: _, liked_by: __, is_pinned: ___, ...fields } = content
  const { likers, ...likes } = likeFields(world, viewer, content)
  const comments = commentsOn(world, content)
  return {
    ...fields,
    ...authorFields(world, viewer, content),
    ...organizationFields(world, content),
    ...activityFields(world, viewer, content),
    shareTitle: content.title || firstWordsOf(content),
    user_goods: world.goods.get(goods_id),
    tags: tag_ids.flatMap((id) => world.tags.get(id)?.tag_name ?? []),
    ...likes,
    content_like: likers.map(({ user_id }) => ({ user_id })),
    content_like_data: likers,
    comment_count: comments.length,
    comment: comments
      .filter(({ parent_id }) => parent_id === undefined)
      .slice(-3)
      .toReversed()
      .map((comment) => commentRecord(world, viewer, comment, comments)),
  }
}

/** Names a post that has no title, where lists and shared cards show only one line of it. */
const firstWordsOf = ({ content }: Content) =>
  cutText(htmlToPlainText(content).replace(/\s+/g, ' '), 40)

/** A post of a branch or chamber stands under its name. */
function organizationFields(world: World, content: Content) {
  const organizations = content.organization_ids.flatMap((id) => world.organizations.get(id) ?? [])
  if (!organizations.length) return {}
  const branch = organizations.find(({ kind }) => kind === 'branch')
  const chamber = organizations.find(({ kind }) => kind === 'commerce')
  const author = world.members.get(content.user_id)
  return {
    is_top: pinOf(content),
    ...(branch && { branch_id: branch.id, branch_info: organizationInfo(world, branch, author) }),
    ...(chamber && { commerce_club_id: chamber.id, commerce_club_info: organizationInfo(world, chamber, author) }),
  }
}

function activityFields(world: World, viewer: Member | undefined, content: Content) {
  if (!isActivity(content)) return {}
  const { id, activity } = content
  return {
    activity: { ...activity, content_id: id },
    activityApplyUsers: guestsOf(world, content).map((one) => applicantRecord(world, viewer, one)),
    currentApply: null,
    ...activityStatus(world, viewer, content),
  }
}

/** A sign-up that is not paid yet holds a place, but nobody can count on its member. */
const guestsOf = (world: World, content: Content) =>
  applicationsTo(world, content).filter(({ status }) => status !== 4)

/**
 * Only members read who takes part; everybody else sees faces. Organisers know guests whose profile has no name yet by
 * the one that they signed up with.
 */
function applicantRecord(world: World, viewer: Member | undefined, application: Application) {
  const { id, user_id, name, job, company_name } = application
  const member = world.members.get(user_id)
  if (!viewer) return { user: { icon: member?.icon } }
  const user = member && { ...userRecord(member), name: member.name || name }
  return { id, user_id, job, company_name, user }
}

/** Of a company only what is shown beside a name; a page of posts has dozens of them. */
const employerRecord = ({ company_name, job_name, address }: Company) => ({
  company_name,
  job_name,
  address,
})

const writerFields = (member: Member | undefined) =>
  member && {
    user: userRecord(member),
    company: employerRecord(member.company),
    ...badgesOf(member),
  }

function authorFields(world: World, viewer: Member | undefined, content: Content) {
  const member = world.members.get(content.user_id)
  if (member) {
    return {
      ...writerFields(member),
      im_info: chatIdentityOf(world, member),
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

/** A comment with the answers under it, found among all comments of its post. */
export function commentRecord(
  world: World,
  viewer: Member | undefined,
  comment: Comment,
  comments: Comment[],
): CommentRecord {
  const { parent_id: _, reply_to_id, liked_by: __, ...fields } = comment
  const answered = world.members.get(world.comments.get(reply_to_id)?.user_id)
  const { likers, ...likes } = likeFields(world, viewer, comment)
  return {
    ...fields,
    ...writerFields(world.members.get(comment.user_id)),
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
