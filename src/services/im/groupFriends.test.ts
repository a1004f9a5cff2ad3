import { beforeEach, expect, it, vi } from 'vitest'
import { ChatCloudError, noChatAccount } from '@/chat'
import { toFriendItem } from '@/services/friends/records'
import { imService } from '.'
import { enterApp, fakeChat, imIdOf } from './testing'

vi.mock('@/chat', async (original) => ({
  ...(await original<object>()),
  chat: (await import('./testing')).fakeChat,
}))

const friends = Array.from({ length: 65 }, (_, id) => toFriendItem({ friend_user_id: id + 1, name: `名${id + 1}` }))

beforeEach(async () => {
  await imService.logout()
  await enterApp('7')
})

it('names friends batch by batch, in their order, without those who have no account', async () => {
  const ask = vi.spyOn(fakeChat.users, 'chatIdOf').mockImplementation(async (id) => {
    if (id === '3') throw new ChatCloudError(noChatAccount, '')
    // The first of all answers last.
    if (id === '1') for (let turn = 0; turn < 50; turn++) await null
    return imIdOf(id)
  })
  friends[1] = toFriendItem({ friend_user_id: 2, uni_im_uid: 'known' })
  const sizes: number[] = []
  const found = await imService.groupFriends({
    friends,
    unresolved: ['4'],
    onBatch: (batch) => sizes.push(batch.length),
  })
  expect(sizes).toEqual([29, 30, 3])
  expect(found.slice(0, 4).map(({ _id }) => _id)).toEqual(['im-1', 'known', 'im-5', 'im-6'])
  expect(ask).not.toHaveBeenCalledWith('2')
})

it.each([
  ['waits for all batches, however long they take together', 3, 64],
  ['gives up on a batch that takes more than 20 seconds', 5, '聊天加载超时，请重试'],
])('%s', async (_, seconds, outcome) => {
  vi.useFakeTimers()
  try {
    vi.spyOn(fakeChat.users, 'chatIdOf').mockImplementation(async (id) => {
      await new Promise((resolve) => setTimeout(resolve, seconds * 1000))
      return imIdOf(id)
    })
    const found = imService.groupFriends({ friends }).then(
      ({ length }) => length,
      ({ message }) => message,
    )
    await vi.advanceTimersByTimeAsync(40_000)
    expect(await found).toBe(outcome)
  } finally {
    vi.useRealTimers()
  }
})

it('ends when an account cannot be read, or nobody waits any more', async () => {
  const ask = vi.spyOn(fakeChat.users, 'chatIdOf').mockRejectedValue(new Error('聊天服务繁忙'))
  await expect(imService.groupFriends({ friends })).rejects.toThrow('聊天服务繁忙')
  expect(ask.mock.calls.length).toBeLessThanOrEqual(6)
  let isCurrent = true
  ask.mockImplementation(async (id) => ((isCurrent = false), imIdOf(id)))
  await expect(imService.groupFriends({ friends, isCurrent: () => isCurrent })).resolves.toEqual([])
})
