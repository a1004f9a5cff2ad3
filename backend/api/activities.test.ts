// @vitest-environment node
import { expect, it } from 'vitest'
import { startBackend } from '../testing'

interface Row {
  title: string
  status: string
  tweet_link: string
  locations: { city_id: number }
  activity: { begin_at: string; end_at: string; type: number }
}

const { guest } = startBackend()
const rows = async (query: string, path = '/activity/list'): Promise<Row[]> =>
  (await guest.get(`${path}?limit=100&${query}`)).data.data

it('guests read what is to come, the next first, and what is over, the last first', async () => {
  const begins = (list: Row[]) => list.map(({ activity }) => activity.begin_at)
  const [coming, past] = [await rows('status=0'), await rows('status=1')]
  expect(begins(coming)).toEqual(begins(coming).toSorted())
  expect(begins(past)).toEqual(begins(past).toSorted().reverse())
  expect(Math.min(coming.length, past.length)).toBeGreaterThan(10)
  expect(past.every(({ status }) => status === 'end')).toBe(true)
  expect(new Set(past.map(({ tweet_link }) => tweet_link !== ''))).toEqual(new Set([true, false]))
})

it('a look back at an activity can be read', async () => {
  const { app } = startBackend()
  const link = (await rows('status=1')).find(({ tweet_link }) => tweet_link)!.tweet_link
  expect((await app.request(link)).status).toBe(200)
})

it.each<[query: string, isWanted: (row: Row) => boolean]>([
  ['title=茶', ({ title }) => title.includes('茶')],
  ['city_id=440100', ({ locations }) => locations.city_id === 440100],
  ['begin_at=2026-03-10', ({ activity }) => activity.begin_at >= '2026-03-10'],
  ['begin_at_2=2026-03-10', ({ activity }) => activity.end_at < '2026-03-11'],
])('finds activities by %s', async (query, isWanted) => {
  const all = await rows('status=0')
  const wanted = all.filter(isWanted)
  expect(wanted.length).toBeGreaterThan(0)
  expect(wanted.length).toBeLessThan(all.length)
  expect((await rows(`status=0&${query}`)).map(({ title }) => title)).toEqual(wanted.map(({ title }) => title))
})

it('official news has only what the platform arranges', async () => {
  const official = await rows('status=0&type=3', '/activity/user/list')
  expect(official.length).toBeGreaterThan(10)
  expect(official.some(({ activity }) => activity.type === 3)).toBe(false)
})

it('an activity costs after an edit what it did before', async () => {
  const backend = startBackend()
  const author = await backend.as('gaotianyu')
  const find = async () => (await author.get('/activity/list?status=0&title=火炉山')).data.data[0]
  const { id, activity } = await find()
  await author.post(`/activity/user/edit/${id}`, { ...activity, title: '火炉山傍晚徒步', price: '1' })
  expect(await find()).toMatchObject({ title: '火炉山傍晚徒步', activity })
})
