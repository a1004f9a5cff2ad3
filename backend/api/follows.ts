/*
 * Lists who follows whom and lets a member follow or stop following a member or an official
 * account. Both calls rest on the same `follows` rows, which run from `from_id` to `to_id` and
 * carry a `user_type`, 1 for members and 2 for accounts. That type decides in which table an id is
 * looked up. Members and accounts share one list type, and the presence of `mobile` tells them
 * apart.
 */
import { Refusal } from '../refusal'
import type { World } from '../world'
import type { OfficialAccount } from '../world/account'
import { checkNotBlocked, isShownIn } from '../world/block'
import { isFoundBy, type Member } from '../world/member'
import { tellFollow } from '../world/news'
import { followOf } from '../world/relation'
import { answer, memberOf, viewerOf, type Backend } from './context'
import { bodyOf, pageOf } from './fields'
import { accountRecord, companyRecord, userRecord } from './records/member'

export function followsApi(front: Backend): void {
  /** Whom a member follows; with `data_type` 2, who follows a member or an official account. */
  front.get('/circle/concern/list', (c) => {
    // Without a `user_id` the list is the viewer's own. `own` is the side of the row that must
    // match the owner, `other` the side that gets shown. With `data_type` 2 the two swap: for
    // owner 7 the rows with `to_id` 7 are taken and their `from_id` is listed.
    const { world } = c.var
    const viewer = viewerOf(c)
    const { name = '', data_type, user_id } = c.req.query()
    const owner = Number(user_id) || (viewer?.id ?? 0)
    const user_type = c.req.query('user_type') === '2' ? 2 : 1
    const [own, other] =
      data_type === '2' ? (['to_id', 'from_id'] as const) : (['from_id', 'to_id'] as const)
    // Accounts can only be followed, so they are looked up when the shown side is `to_id`;
    // followers are members in either case.
    const others = user_type === 2 && other === 'to_id' ? world.accounts : world.members
    // Here the owner's id belongs to an account, so checking the member with the same number for a
    // block would test the wrong party.
    const isOfAccount = user_type === 2 && own === 'to_id'
    if (!isOfAccount) checkNotBlocked(world, world.members.get(owner), viewer)
    // A row whose other side no longer exists yields an empty array, which `flatMap` drops before
    // the filters read it. Paging comes after all filters, so the total counts just the people
    // this viewer may see.
    const found = world.follows
      .where((follow) => follow[own] === owner && follow.user_type === user_type)
      .toReversed()
      .flatMap((follow) => others.get(follow[other]) ?? [])
      .filter((account) => !('mobile' in account) || isShownIn(world, owner, account, viewer))
      .filter((account) => ('mobile' in account ? isFoundBy(account, name) : account.name.includes(name)))
    return answer(
      c,
      pageOf(c, found, (account) => followRecord(world, viewer, account)),
    )
  })

  front.post('/circle/concern/operate', async (c) => {
    const { world } = c.var
    const viewer = memberOf(c)
    const { concern_id, type, operate_type } = await bodyOf(c)
    const user_type = Number(type) === 2 ? 2 : 1
    const target = (user_type === 2 ? world.accounts : world.members).get(concern_id)
    if (!target) throw new Refusal('该用户不存在')
    if (target.id === viewer.id) throw new Refusal('不能关注自己')
    const follow = followOf(world, viewer, target, user_type)
    // Cancelling without a follow compares ids with undefined and removes nothing, so it is
    // answered like any other cancel. No block is checked here, so that a blocked member can still
    // let go.
    if (operate_type === 'cancel') world.follows.remove(({ id }) => id === follow?.id)
    else if (!follow) {
      // Reached only when there is no follow yet, so repeating the call neither adds a second row
      // nor sends a second notice.
      if ('mobile' in target) checkNotBlocked(world, target, viewer)
      world.follows.add({ from_id: viewer.id, to_id: target.id, user_type })
      if ('mobile' in target) tellFollow(world, viewer, target)
    }
    return answer(c)
  })
}

function followRecord(
  world: World,
  viewer: Member | undefined,
  followed: Member | OfficialAccount,
) {
  // The count tells whether the viewer follows the one shown, not whether the owner of the list
  // does. In one's own list of followers it is 0 for those one does not follow back.
  const isMember = 'mobile' in followed
  return {
    concern_id: followed.id,
    ...(isMember
      ? { user: userRecord(followed), company: companyRecord(followed.company) }
      : { operate_user: accountRecord(followed) }),
    concern_user_relate_count: followOf(world, viewer, followed, isMember ? 1 : 2) ? 1 : 0,
  }
}
