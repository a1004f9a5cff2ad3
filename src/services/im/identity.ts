import { chat, ChatCloudError, noChatAccount, type BusinessUserId, type ImUserId } from '@/chat'
import { fieldsOf, firstPresent } from '@/services/values/fields'
import { withCloudText } from './cloudText'
import { noteMember, toBusinessId } from './member'

/** Members go by two ids: one of the app server, which the whole app knows, and one of the chat. */

/** For as long as somebody is signed in. */
const imUserIdCache = new Map<BusinessUserId, ImUserId>()

export function rememberImUserId(member: BusinessUserId, id: ImUserId): void {
  imUserIdCache.set(member, id)
}

export function forgetImUserIds(): void {
  imUserIdCache.clear()
}

export async function resolveExternalUserId(member: BusinessUserId): Promise<ImUserId> {
  const known = imUserIdCache.get(member)
  if (known) return known
  const { isCurrent } = noteMember()
  const id = await chat.users.chatIdOf(member).catch((error) => {
    if (fieldsOf(error).code !== noChatAccount) throw error
    throw new ChatCloudError(noChatAccount, '对方尚未开通聊天')
  })
  if (isCurrent()) rememberImUserId(member, id)
  return id
}

export function externalUserIdOf(id: ImUserId): Promise<BusinessUserId> {
  return withCloudText(chat.users.businessIdOf(id), '无法识别聊天用户')
}

/** Whom a record of any kind is about: cards, friends and posts name the member in their own ways. */
export function peerIdOf(peer: object): BusinessUserId {
  const { userId, user_id, id, raw } = fieldsOf(peer)
  const { user_id: rawId, user } = fieldsOf(raw)
  const found = toBusinessId(firstPresent(userId, user_id, id, rawId, fieldsOf(user).id))
  if (!found) throw new Error('该用户缺少聊天账号')
  if (found === noteMember().id) throw new Error('不能和自己聊天')
  return found
}

