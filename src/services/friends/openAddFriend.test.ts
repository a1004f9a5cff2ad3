import { beforeEach, expect, it, vi } from 'vitest'
import { memberServices } from '@/services/memberServices'
import { navigation } from '@/services/navigation'
import { store } from '@/store'
import { relationshipApi } from './api'
import { openAddFriend } from './openAddFriend'

const opened: unknown[] = []

beforeEach(() => {
  opened.length = 0
  store.commit('session/SET_SESSION', { userId: '7', accessToken: 't', status: 'authenticated' })
  const groups = [{ letter: 'L', data: [{ id: 8 }] }]
  vi.spyOn(relationshipApi, 'friends').mockResolvedValue({ data: groups } as Awaited<ReturnType<typeof relationshipApi.friends>>)
  vi.spyOn(navigation, 'push').mockImplementation(async (_, query) => void opened.push(query))
  vi.spyOn(memberServices.imService, 'openDirectChat').mockImplementation(async ({ userId = null }) => {
    opened.push(`chat with ${userId}`)
    return userId
  })
})

it.each([
  ['asks a stranger', { userId: 9 }, [{ friend_user_id: '9' }]],
  ['talks to a friend', { userId: 8 }, ['chat with 8']],
  ['leaves members alone with themselves', { userId: 7 }, []],
  ['takes no account of the platform for the member with its number', { userId: 8, userType: 2 }, [{ friend_user_id: '8' }]],
  ['nor for the member themselves', { userId: 7, userType: 2 }, [{ friend_user_id: '7' }]],
])('%s', async (_, person, pages) => {
  await openAddFriend(person)
  expect(opened).toEqual(pages)
})

it('asks whoever may be a friend when nobody can tell', async () => {
  vi.mocked(relationshipApi.friends).mockRejectedValue(new Error('Bad Gateway'))
  await openAddFriend({ userId: 8 })
  expect(opened).toEqual([{ friend_user_id: '8' }])
})
