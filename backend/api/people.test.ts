// @vitest-environment node
import { describe, expect, it } from 'vitest'
import { startBackend } from '../testing'

interface Row {
  name: string
  distance?: number
  city: string
  user: { city: string }
  is_auth: number
}

const center = 'lat=23.129112&lng=113.264385'

describe('members nearby', () => {
  it('come nearest first, page by page, and last those without a position', async () => {
    const { guest } = startBackend()
    const first = (await guest.get(`/user/map/list?${center}&page=1&limit=20`)).data
    const all = (await guest.get(`/user/map/list?${center}&limit=100`)).data
    const distances = all.data.slice(0, -1).map(({ distance }: Row) => distance)

    expect(first).toMatchObject({ current_page: 1, last_page: 4, total: all.total })
    expect(first.data).toEqual(all.data.slice(0, 20))
    expect(distances).toEqual(distances.toSorted((one: number, other: number) => one - other))
    expect(all.data.at(-1)).not.toHaveProperty('distance')
  })

  it.each([
    ['is_auth=1', (row: Row) => row.is_auth === 1],
    ['is_fellow=1', (row: Row) => row.user.city === '汕头市' && row.name !== '周嘉宁'],
    ['relate_type=fellow', (row: Row) => row.user.city === '汕头市' && row.name !== '周嘉宁'],
    ['keyword=深圳&keyword_type=company', (row: Row) => row.city === '深圳市'],
    ['keyword=汕头 玩具', (row: Row) => row.name === '蔡泽鑫'],
    ['name=小鹿%2699%25', (row: Row) => row.name === '小鹿&99%'],
  ])('are filtered by %s', async (filter, isWanted) => {
    const backend = startBackend()
    const viewer = await backend.as('zhoujianing')
    const all: Row[] = (await viewer.get('/user/map/list?limit=100')).data.data
    const found: Row[] = (await viewer.get(`/user/map/list?limit=100&${filter}`)).data.data
    expect(found.length).toBeGreaterThan(0)
    expect(found).toEqual(all.filter(isWanted))
  })

  it('are suggested by keyword with the group of the keyword', async () => {
    const { guest } = startBackend()
    const { data } = await guest.get('/user/key/search?keyword=中山大学')
    expect(data).toEqual([
      { keyword: '中山大学', type: 'school_university', group: 'school', group_label: '教育' },
    ])
  })
})
