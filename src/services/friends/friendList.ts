import type { QueryParams } from '@/services/request/client'
import { withTimeout } from '@/services/timeLimit'
import { toText } from '@/services/values/fields'
import { relationshipApi } from './api'
import { groupByLetter, type LetterGroup, type RelationshipUser } from './records'

/** Milliseconds. Members wait for it: it is given up sooner than other calls. */
const patience = 12_000

/** The member's friends, all of them or those who are looked for. */
export async function readFriendGroups(query: QueryParams = { relate_type: 'all' }): Promise<LetterGroup[]> {
  const read = () => relationshipApi.friends(query, { networkRetry: false })
  const { data } = await withTimeout(read, '好友列表加载超时，请重试', patience)
  if (!Array.isArray(data)) throw new Error('好友列表数据异常，请重试')
  return groupByLetter(data)
}

export async function readAllFriends(): Promise<RelationshipUser[]> {
  return (await readFriendGroups()).flatMap(({ users }) => users)
}

export const isFriend = async (userId: string): Promise<boolean> =>
  (await readAllFriends()).some(({ id }) => toText(id) === userId)
