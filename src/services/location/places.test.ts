import { beforeEach, expect, test, vi } from 'vitest'
import { sendRequest } from '@/shell/http'
import { createPlaceClient, normalizePlaces } from './places'

vi.mock('@/shell/http', () => ({ sendRequest: vi.fn() }))

beforeEach(() => vi.clearAllMocks())

const point = { latitude: 23, longitude: 113 }
const client = createPlaceClient({ key: 'the-key' })

function answer(data: unknown, statusCode = 200): void {
  vi.mocked(sendRequest).mockResolvedValue({ statusCode, data, headers: {} })
}

const pois = [
  { id: 'b', title: '远处', address: '东路', location: { lat: 23.01, lng: 113 }, _distance: 900 },
  { id: 'a', title: '近处', location: { lat: 23.001, lng: 113 } },
  { id: 'a', title: '重复', location: { lat: 23.001, lng: 113 } },
  { id: 'c', title: '无位置' },
]

test('puts the point itself before the places around it', async () => {
  answer({ status: 0, result: { address: '中山路', ad_info: { city: '广州市' }, pois } })
  const { items, city } = await client.nearby(point)
  expect(city).toBe('广州市')
  expect(items.map(({ id, name }) => [id, name])).toEqual([
    ['map-center', '中山路'],
    ['a', '近处'],
    ['b', '远处'],
  ])
  expect(items[1]).toMatchObject({ address: '近处', distance: expect.closeTo(111, 0) })
})

test('lists no point of its own where no address is known', async () => {
  answer({ status: 0, result: { pois } })
  expect((await client.nearby(point)).items[0]?.id).toBe('a')
})

test('searches the city that it knows, or else the neighbourhood', async () => {
  answer({ status: '0', data: [{ ...pois[0], ad_info: { city: '佛山市' } }] })
  expect(await client.search('茶', point, '广州市')).toMatchObject({ city: '佛山市' })
  const query = () => vi.mocked(sendRequest).mock.lastCall?.[0].data
  expect(query()).toMatchObject({ boundary: 'region(广州市,1,23,113)', key: 'the-key' })
  expect(query()).not.toHaveProperty('orderby')
  await client.search('茶', point)
  expect(query()).toMatchObject({ boundary: 'nearby(23,113,1000,1)', orderby: '_distance' })
})

test.each([
  ['a full quota', { status: '121' }, 200, '地点查询服务额度不足，请稍后重试'],
  ['an unknown status', { status: 9 }, 200, '地点查询失败，请稍后重试'],
  ['no status', {}, 200, '地点查询失败，请稍后重试'],
  ['a broken server', {}, 502, '地点查询失败，请检查网络后重试'],
])('tells of %s', async (_, body, statusCode, message) => {
  answer(body, statusCode)
  await expect(client.nearby(point)).rejects.toThrow(message)
})

test('asks nothing without a key or without consent', async () => {
  await expect(createPlaceClient({ key: '' }).nearby(point)).rejects.toThrow('暂未配置')
  const refused = createPlaceClient({ key: 'x', consent: () => false })
  await expect(refused.nearby(point)).rejects.toThrow('隐私政策')
  expect(sendRequest).not.toHaveBeenCalled()
})

test('lists places of unknown distance last', () => {
  const places = normalizePlaces([{ ...pois[1], id: '' }, { ...pois[0] }], undefined)
  expect(places.map(({ id, distance }) => [id, distance])).toEqual([['b', 900], ['23.001,113', null]])
})
