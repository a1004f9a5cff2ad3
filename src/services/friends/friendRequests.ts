import { findRow } from '@/services/request/findRow'
import { relationshipApi } from './api'
import { toFriendRequest, type FriendRequest } from './records'

/** The newest one that fits. */
export async function findFriendRequest(
  isWanted: (request: FriendRequest) => boolean,
): Promise<FriendRequest | undefined> {
  const found = await findRow(relationshipApi.friendRequests, (record) => isWanted(toFriendRequest(record)))
  return found && toFriendRequest(found)
}
