// @vitest-environment node
import { expect, it } from 'vitest'
import { startBackend } from '../testing'

it('lists the medals of a member, the highest first', async () => {
  const { guest, as } = startBackend()
  // The client defaults to a guest, who has to name a member; a signed-in client without `user_id`
  // is shown their own medals.
  const medals = async (query: string, { get } = guest) => {
    const { data } = await get(`/achievement/my/list?page=1&limit=5${query}`)
    return data.data.map(({ id, name }: { id: number; name: string }) => [id, name])
  }
  const winner = await as('linxiaotong')
  const all = [
    [3, '金牌推荐官'],
    [2, '银牌推荐官'],
    [1, '推荐新星'],
  ]
  expect(await medals(`&user_id=${winner.id}`)).toEqual(all)
  expect(await medals('', winner)).toEqual(all)
  // A member without medals gets an empty list, not a refusal.
  expect(await medals('&user_id=1')).toEqual([])
})
