/*
 * Answers the calls about chat friends, invitations and notifications. The app server's
 * friendships are the measure: syncExternalFriends brings the chat's own list in line with them.
 * Values from the phone are converted or compared before use, and an unknown notification or
 * answer is refused.
 */
import type { ImUserId } from '@/chat/protocol'
import { isRecord, textOf } from '../api/fields'
import { Refusal } from '../refusal'
import type { World } from '../world'
import {
  answerInvitation,
  areChatFriends,
  friendIdsOf,
  friendRecord,
  makeFriends,
  partFriends,
  renameFriend,
} from '../world/chat/friends'
import { tell } from '../world/chat/inbox'
import { chatIdOf, memberBehind } from '../world/chat/people'
import { friendsOf } from '../world/relation'
import { borderOf, limitOf, userOf, type Answerers } from './call'

export const friendCalls = {
  // Ids are compared as text. The empty default for after lets all of them through, and a
  // friend_uid asks for that one friend whatever after says.
  friends: (world, me, { after = '', friend_uid, limit }) =>
    friendIdsOf(world, me)
      .filter((id) => (friend_uid ? id === friend_uid : id > userOf(after)))
      .slice(0, limitOf(limit))
      .map((id) => friendRecord(world, me, id)),

  removeFriend(world, me, { friend_uid }) {
    partFriends(world, me, userOf(friend_uid))
    return null
  },

  changeRemark(world, me, { friend_uid, remark }) {
    renameFriend(world, me, userOf(friend_uid), textOf(remark))
    return null
  },

  /** Asks the app server itself: the phone's list may be old by now, or made up. */
  syncExternalFriends(world, me) {
    const friends = externalFriends(world, me)
    // Both differences are worked out before anything changes. With A and B as friends in the app
    // and B and C in the chat, A is added, C is parted from and the answer is 1.
    const added = friends.filter((friend) => !areChatFriends(world, me, friend))
    const lost = friendIdsOf(world, me).filter((friend) => !friends.includes(friend))
    for (const friend of added) makeFriends(world, me, friend)
    for (const friend of lost) partFriends(world, me, friend)
    return { added: added.length }
  },

  invitation: (world, me, { from_uid, _id }) =>
    world.chat.invitations.findLast(
      (one) => one.to_uid === me && one.from_uid === from_uid && (!_id || one._id === _id),
    ) ?? null,

  answerInvitation(world, me, { _id, state }) {
    // The comparison is strict, so the text “100” is refused as well.
    if (state !== 100 && state !== -100) throw new Refusal('好友申请操作无效')
    answerInvitation(world, me, textOf(_id), state)
    return null
  },

  // The list is turned round before it is cut, so the limit keeps the entries from its end. An _id
  // asks for one notification and leaves the time border aside.
  notifications: (world, me, { before, _id, limit }) =>
    notificationsOf(world, me)
      .filter((one) => (_id ? one._id === _id : one.create_time < borderOf(before)))
      .toReversed()
      .slice(0, limitOf(limit)),

  changeNotification(world, me, { _id, is_read, payload }) {
    const notification = notificationsOf(world, me).find((one) => one._id === _id)
    if (!notification) throw new Refusal('通知不存在')
    notification.is_read = is_read === true
    const state = isRecord(payload) ? payload.state : undefined
    if (state === 'confirm' || state === 'cancel') notification.payload.state = state
    // The event carries its own copy, so a later change to the stored notification can't alter
    // what was told.
    tell(world, me, { name: 'notification', notification: structuredClone(notification) })
    return null
  },
} satisfies Partial<Answerers>

const notificationsOf = ({ chat }: World, owner: ImUserId) => chat.notifications.get(owner) ?? []

/** Those whom the app server knows as friends, if they have an account. */
function externalFriends(world: World, me: ImUserId): ImUserId[] {
  const member = memberBehind(world, me)
  // A friend without a chat id yields an empty list, which flatMap drops.
  return member ? friendsOf(world, member).flatMap(({ id }) => chatIdOf(world, id) ?? []) : []
}
