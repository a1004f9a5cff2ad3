import { expect, it, vi } from 'vitest'
import { relationshipApi } from './api'
import { readFriendGroups } from './friendList'

it('gives up after twelve seconds', async () => {
  vi.useFakeTimers()
  vi.spyOn(relationshipApi, 'friends').mockReturnValue(new Promise(() => {}))
  const failure = expect(readFriendGroups()).rejects.toThrow('好友列表加载超时，请重试')
  await vi.advanceTimersByTimeAsync(12_000)
  await failure
})
