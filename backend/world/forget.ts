import { closeChatAccount } from './chat/closing'
import { removeComment, removeContent } from './content'
import type { Member } from './member'
import type { World } from './world'

/**
 * Removes a member with all that is theirs, as when they close their account. What others have noted about them in
 * their own books stays there.
 */
export function forgetMember(world: World, member: Member): void {
  closeChatAccount(world, member)
  removePublished(world, member)
  removeRelations(world, member)
  removeTraces(world, member)
  const { id } = member
  for (const other of world.members.where(({ inviter_id }) => inviter_id === id)) other.inviter_id = undefined
  for (const { certification } of world.members.all()) {
    if (certification?.cert_user_id === id) certification.cert_user_id = undefined
  }
  world.members.remove((row) => row.id === id)
}

/** The posts that show the member's goods go with them, whoever wrote those. */
function removePublished(world: World, { id }: Member): void {
  const isTheirs = ({ user_id }: { user_id?: number }) => user_id === id
  const goods = new Set(world.goods.where(isTheirs).map((row) => row.id))
  const contents = world.contents.where((content) => isTheirs(content) || goods.has(content.goods_id ?? 0))
  for (const content of contents) removeContent(world, content)
  for (const comment of world.comments.where(isTheirs)) removeComment(world, comment)
  for (const { liked_by } of [...world.contents.all(), ...world.comments.all()]) liked_by.delete(id)
  world.goods.remove(isTheirs)
  world.applications.remove(isTheirs)
}

function removeRelations(world: World, { id }: Member): void {
  const { friendships, friendRequests, follows, blocks, organizations, contacts, contactTags, contactImports } = world
  const isOwner = ({ owner_id }: { owner_id: number }) => owner_id === id
  friendships.remove(({ member_ids }) => member_ids.includes(id))
  friendRequests.remove(({ from_id, to_id }) => [from_id, to_id].includes(id))
  follows.remove(({ from_id, to_id, user_type }) => from_id === id || (user_type === 1 && to_id === id))
  blocks.remove((block) => isOwner(block) || block.user_id === id)
  for (const organization of organizations.all()) {
    organization.president = organization.president.filter((president) => president.id !== id)
  }
  for (const contact of contacts.where(({ source_id }) => source_id === id)) contact.source_id = undefined
  contacts.remove(isOwner)
  contactTags.remove(isOwner)
  contactImports.remove(isOwner)
}

function removeTraces(world: World, { id, mobile, push }: Member): void {
  const { earnings, visits, notices, sessions, noticeSockets, phones, smsCodes } = world
  earnings.remove(({ member_id }) => member_id === id)
  visits.remove(({ owner_id, visitor_id }) => [owner_id, visitor_id].includes(id))
  notices.remove(({ from_id, to_id }) => [from_id, to_id].includes(id))
  noticeSockets.delete(id)
  smsCodes.delete(mobile)
  phones.get(push?.cid ?? '')?.waiting.splice(0)
  dropWhere(sessions, (_, { member_id }) => member_id === id)
  dropWhere(world.cardShares, (_, { owner_id }) => owner_id === id)
  dropWhere(world.inviters, (_, inviter) => inviter === id)
  dropWhere(world.chatCounts, (talk) => isBetween(talk, id))
  for (const talk of world.confirmedChats) if (isBetween(talk, id)) world.confirmedChats.delete(talk)
  world.tracking = world.tracking.filter(({ user_id }) => user_id !== id)
}

/** Talks are named by both members. */
const isBetween = (talk: string, id: number) => talk.split(' ', 2).includes(String(id))

function dropWhere<Key, Value>(map: Map<Key, Value>, test: (key: Key, value: Value) => boolean): void {
  for (const [key, value] of map) if (test(key, value)) map.delete(key)
}
