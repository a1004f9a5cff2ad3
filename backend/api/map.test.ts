import { expect, test } from 'vitest'
import { createBackend } from '..'

const settings = { signingKey: '', storageDomain: '', storageBucket: '', storageRegion: '' }
const { app } = createBackend({ now: Date.now, seed: 1, settings })
const key = 'LOCAL-PLACE-SERVE-TAVLO-WORLD-BUILD'
const centre = '23.129112,113.264385'

async function ask(path: string, query: Record<string, string>) {
  const answer = await app.request(`${path}?${new URLSearchParams({ key, ...query })}`)
  return answer.json()
}

test('knows the places around a point, nearest first', async () => {
  const { status, result } = await ask('/ws/geocoder/v1/', { location: centre })
  expect(status).toBe(0)
  expect(result.ad_info.city).toBe('广州市')
  expect(result.pois).toHaveLength(20)
  const distances = result.pois.map((place: { _distance: number }) => place._distance)
  expect(distances).toEqual([...distances].sort((one, other) => one - other))
})

test.each([
  ['a city', '琶洲', `region(广州市,1,${centre})`, '广州市'],
  ['the neighbourhood of a point, and farther where nothing is there', '琶洲', `nearby(${centre},1000,1)`, '广州市'],
  ['a city, and others where it has nothing', '深圳', `region(佛山市,1,${centre})`, '深圳市'],
])('searches %s', async (_, keyword, boundary, city) => {
  const { data } = await ask('/ws/place/v1/search', { keyword, boundary })
  expect(data[0].ad_info.city).toBe(city)
  expect(data.every(({ title, address }: Record<string, string>) => `${title}${address}`.includes(keyword))).toBe(true)
})

test.each([
  ['深圳南山', '深圳市'],
  ['深圳市 科技园', '深圳市'],
  ['杭州', '杭州市'],
  ['成都春熙路', '成都市'],
  ['杭州西湖', '杭州市'],
])('finds "%s", as people write it', async (keyword, city) => {
  const { data } = await ask('/ws/place/v1/search', { keyword, boundary: `region(广州市,1,${centre})` })
  expect(data[0]?.ad_info.city).toBe(city)
})

test('refuses calls without a key, and answers the trouble that a test wants', async () => {
  expect(await ask('/ws/geocoder/v1/', { location: centre, key: '' })).toMatchObject({ status: 311 })
  await app.request('/front/local/fail', {
    method: 'POST',
    body: JSON.stringify({ path: '/ws/geocoder/v1', code: 121, message: '额度不足' }),
  })
  expect(await ask('/ws/geocoder/v1/', { location: centre })).toMatchObject({ status: 121 })
  expect(await ask('/ws/geocoder/v1/', { location: centre })).toMatchObject({ status: 0 })
})
