import { expect, it, vi } from 'vitest'
import { requestClient } from '@/services/request/client'
import { relationshipApi } from './api'

it.each([[12], [' 12 ']])('deletes the friend %j', async (friend_user_id) => {
  const send = vi.spyOn(requestClient, 'delete').mockResolvedValue({} as never)
  await relationshipApi.deleteFriend({ friend_user_id })
  expect(send).toHaveBeenCalledWith('/user/friend/relate/delete', { friend_user_id: '12' })
})

it.each([[''], [' '], [null], [undefined]])('deletes nobody for the id %j', async (friend_user_id) => {
  const send = vi.spyOn(requestClient, 'delete')
  await expect(relationshipApi.deleteFriend({ friend_user_id })).rejects.toThrow(
    '缺少好友用户信息，请刷新后重试',
  )
  expect(send).not.toHaveBeenCalled()
})
