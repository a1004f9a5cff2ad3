import { chat, noChatAccount, type ImPicture, type ImUserId } from '@/chat'
import { readAllFriends } from '@/services/friends/friendList'
import type { RelationshipUser } from '@/services/friends/records'
import { fieldsOf, firstPresent, toText, type Id } from '@/services/values/fields'
import { withChatTimeout } from './deadline'
import { resolveExternalUserId } from './identity'
import { noteMember, toBusinessId, type BusinessUserId } from './member'
import { ensureReady } from './signIn'

/** A friend who can be put into a group. */
export interface GroupFriend {
  _id: ImUserId
  businessUserId: BusinessUserId
  nickname: string
  avatar_file: ImPicture
  unavailable: false
}

interface GroupFriendOptions {
  /** Whom to choose from; all friends when left out. */
  friends?: readonly RelationshipUser[]
  /** Ids of those who are known to have no chat account. */
  unresolved?: readonly Id[]
  isCurrent?: () => boolean
  /** Gets the friends as soon as some are known. */
  onBatch?: (friends: GroupFriend[]) => void
}

const batchSize = 30
const workerCount = 6

/** The member's friends with their accounts in the chat; nobody once the caller has gone on to something else. */
export async function groupFriends({
  friends: given,
  unresolved = [],
  isCurrent = () => true,
  onBatch = () => {},
}: GroupFriendOptions = {}): Promise<GroupFriend[]> {
  await ensureReady()
  const member = noteMember(isCurrent)
  const friends = given ?? (member.isCurrent() ? await readAllFriends() : [])
  const excluded = new Set(['', member.id, ...unresolved.map(toText)])
  const candidates = friends.filter(({ id }) => !excluded.has(toText(id).trim()))

  const found: GroupFriend[] = []
  for (let start = 0; start < candidates.length && member.isCurrent(); start += batchSize) {
    const next = candidates.slice(start, start + batchSize)
    // Some members have thousands of friends: there is no telling how long all of them take.
    const batch = await withChatTimeout(() => withAccounts(next, member.isCurrent))
    if (!member.isCurrent()) break
    found.push(...batch)
    if (batch.length) onBatch(batch)
  }
  return member.isCurrent() ? found : []
}

/** The first account that can't be read ends the work on all. */
async function withAccounts(
  friends: readonly RelationshipUser[],
  isCurrent: () => boolean,
): Promise<GroupFriend[]> {
  const waiting = [...friends.entries()]
  const found: (GroupFriend | undefined)[] = []
  async function work(): Promise<void> {
    for (let next = waiting.shift(); next && isCurrent(); next = waiting.shift()) {
      const [place, friend] = next
      found[place] = await withAccount(friend)
    }
  }
  try {
    await Promise.all(Array.from({ length: workerCount }, work))
  } finally {
    waiting.length = 0
  }
  return found.filter((friend) => friend !== undefined)
}

async function withAccount({ id, name, avatar, raw }: RelationshipUser): Promise<GroupFriend | undefined> {
  const businessUserId = toBusinessId(id)
  const known = toText(firstPresent(raw.uni_im_uid, raw.user?.uni_im_uid))
  const _id = (known as ImUserId) || (await accountOf(businessUserId))
  if (_id === undefined || _id === chat.state.currentUser._id) return undefined
  if (!_id) throw new Error('好友聊天账号读取失败，请重试')
  return {
    _id,
    businessUserId,
    nickname: name,
    avatar_file: { url: avatar },
    unavailable: false,
  }
}

/** None for those who don't use the chat. */
async function accountOf(member: BusinessUserId): Promise<ImUserId | undefined> {
  try {
    return await resolveExternalUserId(member)
  } catch (error) {
    if (fieldsOf(error).code === noChatAccount) return undefined
    throw error
  }
}
