/*
 * Serves the pages of members and of official accounts, the posts on them, and a search for
 * members by name. The handlers first settle whose page is asked for, with `meant` for members and
 * `accountMeant` for accounts, and then build the answer for the viewer, who is undefined for a
 * guest. Both lists of posts run through `postsBy`, and the profile's count of posts uses the same
 * `isOnPage` rule as those lists. The one call that changes anything sets whether the caller's
 * posts show on their card.
 */
import type { CircleProfile } from '@/services/people/api'
import { Refusal } from '../refusal'
import type { World } from '../world'
import { isShownIn } from '../world/block'
import { isListable, isPublic, type Content } from '../world/content'
import type { Member } from '../world/member'
import { ranksOf } from '../world/ranking'
import { friendshipOf } from '../world/relation'
import { memberMeant } from './cards'
import { answer, memberOf, viewerOf, type Backend, type Call } from './context'
import { bodyOf, idsOf, pageOf } from './fields'
import { listedMembers } from './people'
import { contentRecord } from './records/content'
import { accountRecord, companyRecord, identitiesOf, userRecord } from './records/member'

/** Members and official accounts with what they post, as others meet them. */
export function circleApi(front: Backend): void {
  profileCalls(front)
  postCalls(front)

  front.get('/user/list', (c) => {
    const { name = '' } = c.req.query()
    // Without a `name` the empty string matches everybody in `listedMembers`.
    const found = listedMembers(c.var.world, viewerOf(c)).filter((member) => member.name.includes(name))
    return answer(
      c,
      pageOf(c, found, (member) => ({ ...userRecord(member), company: companyRecord(member.company) })),
    )
  })
}

function profileCalls(front: Backend): void {
  front.get('/circle/user/detail', (c) => answer(c, profileRecord(c.var.world, viewerOf(c), meant(c))))

  front.get('/circle/user/operate/detail', (c) => {
    const { world } = c.var
    const account = accountMeant(c)
    // Follows of members and of accounts share one table, so the id alone is not enough: with
    // `user_type` 1 a follow of id 5 is for member 5, with 2 it is for account 5.
    const isTheirs = ({ to_id, user_type }: { to_id: number; user_type: number }) =>
      to_id === account.id && user_type === 2
    return answer(c, {
      ...accountRecord(account),
      dynamics_count: world.contents.where(({ operation_user_id }) => operation_user_id === account.id).length,
      user_concerns_count: 0,
      user_fans_count: world.follows.where(isTheirs).length,
    })
  })

  front.get('/circle/user/cert/list', (c) => {
    const { world } = c.var
    const viewer = viewerOf(c)
    const { id: ownerId, inviter_id, certification } = meant(c)
    // Gives null both when there is no such member and when `isShownIn` withholds them from this
    // viewer, so the answer does not tell the two cases apart.
    const referrer = (id: number | undefined) => {
      const member = world.members.get(id)
      if (!member || !isShownIn(world, ownerId, member, viewer)) return null
      const is_friend = friendshipOf(world, viewer, member) ? 1 : 0
      return { ...userRecord(member), company: companyRecord(member.company), is_friend }
    }
    // Whoever certified the member is named only at certification status 2; at any other status,
    // or without a certification, `cert_user` is null.
    return answer(c, {
      invite_user: referrer(inviter_id),
      cert_user: certification?.status === 2 ? referrer(certification.cert_user_id) : null,
    })
  })
}

function postCalls(front: Backend): void {
  front.get('/circle/user/dynamics/list', (c) => {
    const member = meant(c)
    const isOwner = member.id === viewerOf(c)?.id
    // Without `for_card=1` every post passes. With it only the kinds `dynamic` and `video` remain,
    // and a post with `show_on_card` 0 is left to its owner alone. A post that has no such field
    // counts as shown, because undefined is not 0.
    const isShown = ({ data_type, show_on_card }: Content) =>
      c.req.query('for_card') !== '1' ||
      (['dynamic', 'video'].includes(data_type) && (isOwner || show_on_card !== 0))
    return postsBy(c, (content) => content.user_id === member.id && isShown(content))
  })

  front.get('/circle/user/operate/dynamics/list', (c) => {
    const account = accountMeant(c)
    return postsBy(c, ({ operation_user_id }) => operation_user_id === account.id)
  })

  front.post('/circle/user/dynamics/card-show', async (c) => {
    const owner = memberOf(c)
    const { content_ids, show_on_card } = await bodyOf(c)
    const ids = idsOf(content_ids)
    // Ids of other members' posts drop out silently: of 4 and 9, with only 4 the caller's own, one
    // post is updated and `updated` says 1. The call is refused only if nothing remains.
    const own = c.var.world.contents.where(({ id, user_id }) => user_id === owner.id && ids.includes(id))
    if (!own.length) throw new Refusal('动态不存在或已删除')
    const shown = Number(show_on_card) === 1 ? 1 : 0
    for (const content of own) content.show_on_card = shown
    return answer(c, { updated: own.length, show_on_card: shown })
  })
}

/**
 * `memberOf` is asked only when `memberMeant` yields nobody, so a call that names a member also
 * works for guests.
 */
const meant = (c: Call): Member => memberMeant(c) ?? memberOf(c)

function accountMeant(c: Call) {
  const account = c.var.world.accounts.get(c.req.query('operation_user_id'))
  if (!account) throw new Refusal('该用户不存在')
  return account
}

/** Their own page is where organisers find what they took offline. */
const isOnPage = (viewer: Member | undefined, content: Content): boolean =>
  isListable(content) || (isPublic(content) && content.user_id === viewer?.id)

/** The newest one first. */
function postsBy(c: Call, isTheirs: (content: Content) => boolean) {
  const { world } = c.var
  const viewer = viewerOf(c)
  // This looks for attached videos, not at the post's own `data_type`, so a post of another kind
  // passes if it carries one.
  const needsVideo = c.req.query('data_type') === 'video'
  const found = world.contents.where(
    (content) => isTheirs(content) && isOnPage(viewer, content) && (!needsVideo || content.videos.length > 0),
  )
  return answer(
    c,
    pageOf(c, found.toReversed(), (content) => contentRecord(world, viewer, content)),
  )
}

function profileRecord(world: World, viewer: Member | undefined, member: Member): CircleProfile {
  // Following counts both members and accounts, while fans are narrowed to `user_type` 1, as an
  // account may have the same id as this member.
  const own = world.follows.where(({ from_id }) => from_id === member.id)
  const fans = world.follows.where(({ to_id, user_type }) => to_id === member.id && user_type === 1)
  return {
    ...userRecord(member),
    company: companyRecord(member.company),
    identifies: identitiesOf(world, member),
    is_friends: friendshipOf(world, viewer, member) ? 1 : 0,
    is_link: member.is_link,
    dynamics_count: world.contents.where((content) => content.user_id === member.id && isOnPage(viewer, content)).length,
    user_concerns_count: own.length,
    user_fans_count: fans.length,
    balance: member.balance,
    tavlo_ranking: ranksOf(world, member),
  }
}
