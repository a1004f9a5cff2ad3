import { beforeEach, expect, it, vi } from 'vitest'
import { achievementApi } from '@/services/medals/api'
import type { ApiResult } from '@/services/request/client'
import { useMedalRow } from './useMedalRow'

const all = Array.from({ length: 18 }, (_, index) => ({ id: index + 1 }))
const serve = async ({ page, limit }: { page: number; limit: number }) =>
  ({ data: { data: all.slice((page - 1) * limit, page * limit), total: all.length } }) as ApiResult<object>

vi.mock('@/services/medals/api')
const achievements = vi.mocked(achievementApi.achievements)
beforeEach(() => void achievements.mockReset().mockImplementation(serve))

it.each([
  { index: '3', counts: [10, 15, 18, 18] },
  { index: '10', counts: [15, 18, 18] },
  { index: '12', counts: [17, 18, 18] },
  { index: undefined, counts: [18, 18] },
])('reads on behind the medal at $index, each one once', async ({ index, counts }) => {
  const { first, medals, loadMore } = useMedalRow({ ...(index && { index }), userId: '7' })
  await first.load()
  for (const count of counts) {
    expect(medals.value).toEqual(all.slice(0, count))
    await loadMore()
  }
  expect(achievements).toHaveBeenCalledTimes(counts.length - 1)
  for (const [query] of achievements.mock.calls) expect(query.user_id).toBe('7')
})

it('reads once at a time, and again after a failure', async () => {
  const { first, medals, loadMore } = useMedalRow({ index: '0' })
  await first.load()
  achievements.mockRejectedValueOnce(new Error('offline'))
  await Promise.all([loadMore(), loadMore()])
  expect(medals.value).toHaveLength(10)
  await Promise.all([loadMore(), loadMore()])
  expect(medals.value).toEqual(all.slice(0, 15))
})
