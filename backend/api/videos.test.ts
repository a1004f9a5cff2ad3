// @vitest-environment node
import { expect, it } from 'vitest'
import { startBackend } from '../testing'

interface Film {
  id: number
  videos: object[]
  is_concern: number
  like_number: number
}

it('lists films by whom the reader follows, by age and by likes', async () => {
  const { guest, as } = startBackend()
  const reader = await as('zhoujianing')
  const films = async (client: typeof guest, query: string): Promise<Film[]> =>
    (await client.get(`/circle/video/list?limit=100&${query}`)).data.data

  const newest = await films(guest, 'type=2')
  const ids = newest.map(({ id }) => id)
  expect(ids.length).toBeGreaterThan(25)
  // toSorted sorts a copy, so the answer is compared with its own order from the highest id down.
  expect(ids).toEqual(ids.toSorted((one, other) => other - one))
  expect(newest.every(({ videos }) => videos.length)).toBe(true)
  // Leaving out the first film must not disturb the rest: the same ids follow in the same order.
  expect((await films(guest, `type=2&no_show_id=${ids[0]}`)).map(({ id }) => id)).toEqual(ids.slice(1))

  const likes = (await films(guest, 'type=3')).map(({ like_number }) => like_number)
  expect(likes).toEqual(likes.toSorted((one, other) => other - one))

  const followed = await films(reader, 'type=1')
  // Without this check an empty list would pass the next one, since every holds for no elements.
  expect(followed.length).toBeGreaterThan(0)
  expect(followed.every(({ is_concern }) => is_concern === 1)).toBe(true)
  // A guest follows nobody, so the list is empty rather than refused.
  expect(await films(guest, 'type=1')).toEqual([])
})
