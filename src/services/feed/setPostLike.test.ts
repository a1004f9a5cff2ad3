import { beforeEach, expect, it, vi } from 'vitest'
import type { ApiResult } from '@/services/request/client'
import { store } from '@/store'
import { contentApi } from './contentApi'
import type { ContentRecord } from './records'
import { setPostLike } from './setPostLike'

vi.mock('./contentApi')

beforeEach(async () => {
  await store.dispatch('session/completeLogin', { accessToken: 'token', userId: '7' })
  vi.mocked(contentApi.toggleContentLike).mockRejectedValue(new Error('操作过于频繁'))
})

const byMember = { content_like: [{ user_id: 7 }] }
const byOthers = { content_like: [{ user_id: 3 }] }

it.each<[wanted: boolean, record: ContentRecord | null, outcome: 'done' | 'failed']>([
  [true, byMember, 'done'],
  [true, byOthers, 'failed'],
  [false, byOthers, 'done'],
  [false, byMember, 'failed'],
  [false, null, 'failed'],
])('after a failed call, a like that is to be %s with the post as %o is %s', async (wanted, data, outcome) => {
  vi.mocked(contentApi.detail).mockResolvedValue({ data } as ApiResult<ContentRecord>)
  const told = setPostLike(5, wanted).then(
    () => 'done',
    () => 'failed',
  )
  expect(await told).toBe(outcome)
})
