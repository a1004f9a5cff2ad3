import type { BusinessUserId, ImPicture, ImUser, ImUserId } from '@/chat/protocol'
import { Refusal } from '../../refusal'
import { nameOf, type Member } from '../member'
import type { World } from '../world'

/** Under this id a member is known in the chat, once there is an account. */
export const chatIdFor = (memberId: number) => `tavlo_${memberId}` as ImUserId

/** The chat id of a member who has an account. */
export function chatIdOf({ chat }: World, memberId: number): ImUserId | undefined {
  const id = chatIdFor(memberId)
  return chat.accounts.has(id) ? id : undefined
}

/** Who stands behind a chat id; ids come from outside. */
export const memberBehind = ({ chat, members }: World, id: unknown): Member | undefined =>
  members.get(chat.accounts.get(id as ImUserId))

export const businessIdOf = ({ id }: Member) => String(id) as BusinessUserId

const pictureOf = (url: string): ImPicture | null => (url ? { url } : null)

export function userNamed(world: World, id: ImUserId): ImUser {
  const member = memberBehind(world, id)
  if (!member) throw new Refusal('该用户不存在')
  return { _id: id, nickname: nameOf(member), avatar_file: pictureOf(member.icon) }
}
