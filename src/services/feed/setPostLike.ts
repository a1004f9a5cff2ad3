import { currentMemberId } from '@/services/profile/memberId'
import { unlessDone } from '@/services/request/lostAnswer'
import type { Id } from '@/services/values/fields'
import { contentApi } from './contentApi'
import { reactionsTo } from './reactions'

/**
 * The server knows only one call, which likes a post or takes the like back. `liked` is what is meant to be
 * afterwards: when the call fails, the server says whether it is.
 */
export async function setPostLike(id: Id, liked: boolean): Promise<void> {
  const isDone = async () => {
    const { data } = await contentApi.detail(id)
    return data != null && reactionsTo(data, currentMemberId()).liked === liked
  }
  await contentApi.toggleContentLike(id).catch((error) => unlessDone(error, isDone))
}
