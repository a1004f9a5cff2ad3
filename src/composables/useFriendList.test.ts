import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { relationshipApi } from '@/services/friends/api'
import { enterApp, fakeChat } from '@/services/im/testing'
import { openPages } from '@/shell/pages/testing'
import { useFriendList } from './useFriendList'

vi.mock('@/chat', async () => ({ chat: (await import('@/services/im/testing')).fakeChat }))

it('reads the friends again once the chat is connected, which tells of no earlier one, but not when it is cut off', async () => {
  await enterApp('7')
  const read = vi.spyOn(relationshipApi, 'friends').mockResolvedValue({ data: [] } as never)
  const connect = async (isConnected: boolean) => {
    fakeChat.state.isConnected = isConnected
    await flushPromises()
    return read.mock.calls.length
  }
  await connect(false)
  await openPages({ friends: { setup: () => (useFriendList({}), () => null) } })
  await flushPromises()
  expect([read.mock.calls.length, await connect(true), await connect(false)]).toEqual([1, 2, 2])
})
