/*
 * Handles friendships: the list filed by letter, the requests that wait for an answer, and the
 * calls that ask, agree, decline and unfriend. The apply call takes all three steps of a request
 * and tells them apart by `type`. Each step changes the world first and tells the other member
 * afterwards, so a refused step sends no news. The records combine what is known of the other
 * member with how the viewer stands to them.
 */
import { Refusal } from '../refusal'
import type { World } from '../world'
import { checkNotBlocked, isKeptAway } from '../world/block'
import { chatIdOf, memberBehind } from '../world/chat/people'
import { byName, letterOf } from '../world/letter'
import type { Member } from '../world/member'
import { tellFriendAnswer, tellFriendRequest } from '../world/news'
import {
  answerFriendship,
  friendsOf,
  friendshipOf,
  requestFriendship,
  type FriendRequest,
} from '../world/relation'
import { answer, memberOf, type Backend, type Call } from './context'
import { bodyOf, pageOf, textOf, type Fields } from './fields'
import { isWanted } from './people'
import { badgesOf, chatIdentityOf, companyRecord, tiesOf, userRecord } from './records/member'

export function friendsApi(front: Backend): void {
  front.get('/user/friend/list', (c) => {
    const { world } = c.var
    const viewer = memberOf(c)
    // Sorted before grouping, so that each group keeps the order of names. Letters come from the
    // friends that are left after filtering, so no group is empty. The plain sort of letters puts
    // `#` before `A`.
    const friends = friendsOf(world, viewer)
      .filter((friend) => isWanted(world, viewer, friend, c.req.query()))
      .sort((one, other) => byName.compare(one.name, other.name))
    const letters = new Set(friends.map(({ name }) => letterOf(name)))
    const groups = [...letters].sort().map((letter) => ({
      letter,
      data: friends
        .filter(({ name }) => letterOf(name) === letter)
        .map((friend) => friendRecord(world, viewer, friend)),
    }))
    return answer(c, groups)
  })

  front.delete('/user/friend/relate/delete', async (c) => {
    const { world } = c.var
    const friend = memberNamed(c, await bodyOf(c))
    // One row stands for the friendship of both members, so removing it ends it for both,
    // whichever of them calls.
    const friendship = friendshipOf(world, memberOf(c), friend)
    if (!friendship) throw new Refusal('对方不是你的好友')
    world.friendships.remove(({ id }) => id === friendship.id)
    return answer(c, { uni_im_uid: chatIdOf(world, friend.id) }, '删除成功')
  })

  front.get('/user/friend/relate/apply/list', (c) => {
    const viewer = memberOf(c)
    const requests = c.var.world.friendRequests.where(({ to_id }) => to_id === viewer.id)
    const show = (request: FriendRequest) => requestRecord(c.var.world, viewer, request)
    return answer(c, pageOf(c, requests.toReversed(), show))
  })

  // Type 2 asks, 3 agrees and 4 declines. Declining skips the block check, so a request can still
  // be turned down after one of the two has blocked the other.
  front.post('/user/friend/relate/apply', async (c) => {
    const { world } = c.var
    const viewer = memberOf(c)
    const body = await bodyOf(c)
    const other = memberNamed(c, body)
    const type = Number(body.type)
    if (type !== 4) checkNotBlocked(world, other, viewer)
    if (type === 2) {
      requestFriendship(world, viewer, other, textOf(body.msg))
      tellFriendRequest(world, viewer, other)
    } else if (type === 3 || type === 4) {
      // The one who asked comes first and the one who answers second, the reverse of the call that
      // asks. An answer to a request that does not exist is refused here, before any news goes
      // out.
      answerFriendship(world, other, viewer, type === 3)
      // The words of the answer are left out when the two are kept apart, so that a decline cannot
      // carry a message past a block.
      const reason = isKeptAway(world, other, viewer) ? '' : textOf(body.msg)
      tellFriendAnswer(world, viewer, other, type === 3, reason)
    } else throw new Refusal('操作类型错误')
    return answer(c, { uni_im_uid: chatIdOf(world, other.id) })
  })
}

/**
 * Looks the member up by id and falls back to the chat identity in `accid`, so a call may name a
 * person either way. Neither one matching is a refusal, and callers need not check for undefined.
 */
function memberNamed(c: Call, { friend_user_id, accid }: Fields): Member {
  const member = c.var.world.members.get(friend_user_id) ?? memberBehind(c.var.world, accid)
  if (!member) throw new Refusal('该用户不存在')
  return member
}

const friendRecord = (world: World, viewer: Member, friend: Member) => ({
  friend_user_id: friend.id,
  user: userRecord(friend),
  company: companyRecord(friend.company),
  im_info: chatIdentityOf(world, friend),
  uni_im_uid: chatIdOf(world, friend.id),
  ...badgesOf(friend),
  ...tiesOf(world, viewer, friend),
})

/**
 * The request's own fields are spread last and win over fields of the same name from the
 * applicant. If the applicant is gone, the request is still listed, without the personal part.
 */
function requestRecord(world: World, viewer: Member, request: FriendRequest) {
  const { id, from_id, status, desc, created_at, updated_at } = request
  const applicant = world.members.get(from_id)
  return {
    ...(applicant && friendRecord(world, viewer, applicant)),
    id,
    request_id: id,
    friend_uid: from_id,
    status,
    desc,
    created_at,
    updated_at,
  }
}
