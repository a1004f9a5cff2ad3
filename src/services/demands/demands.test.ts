import { describe, expect, it } from 'vitest'
import { normalizeDemandQuery } from './query'
import { formatDemandDate, normalizeDemand, type DemandRecord } from './records'

const nothingWanted = {
  page: 1,
  limit: 10,
  keyword: '',
  sortBy: 'created_at',
  sortOrder: 'desc',
  is_concern: 0,
  data_type: 'businesses',
}

it.each<[string, Record<string, unknown>, object]>([
  ['nothing', {}, {}],
  ['pages that can’t be', { page: '0', limit: -3 }, { limit: 1 }],
  ['orders that nobody knows', { sortBy: 'id', sortOrder: 'ASC' }, {}],
  ['the older name of the keyword', { title: ' 茶 ' }, { keyword: '茶' }],
  ['an emptied keyword', { keyword: '', title: '茶' }, {}],
  ['filters that choose nothing', { province_id: '0', city_id: 0, area: '  ', tag_id: '', colour: 'red' }, {}],
  ['filters', { province: '0', tag_id: ' 12 ', area_id: 7 }, { province: '0', tag_id: '12', area_id: 7 }],
])('asks the server in its own words for %s', (_, input, expected) => {
  expect(normalizeDemandQuery(input)).toEqual({ ...nothingWanted, ...expected })
})

describe('a demand', () => {
  const [one, two] = ['https://pictures.example/1.jpg', 'https://pictures.example/2.jpg']

  it.each<[string, unknown, string[]]>([
    ['JSON', JSON.stringify([one, two]), [one, two]],
    ['broken JSON', '[oops', []],
    ['an address', one, [one]],
    ['a record', { src: two }, [two]],
    ['nothing', null, []],
  ])('has its pictures where they come as %s', (_, imgs, expected) => {
    expect(normalizeDemand({ imgs } as DemandRecord).originalImages).toEqual(expected)
  })

  it.each<[string, DemandRecord, string, object]>([
    ['liked, as a flag says', { is_user_like: '1' }, '', { liked: true }],
    ['liked, as the older flag says', { user_like: true }, '', { liked: true }],
    ['liked, as its likers tell', { content_like_data: [{ user: { id: 9 } }] }, '9', { liked: true }],
    ['liked by others', { content_like_data: [{ user: { id: 9 } }] }, '', { liked: false }],
    ['the member’s own', { user_id: 9 }, '9', { isOwn: true }],
    ['nobody’s', {}, '', { isOwn: false }],
    ['placed in a district', { locations: { city: '深圳市', area: '南山区' } }, '', { locationWithArea: '深圳市·南山区' }],
  ])('is %s', (_, record, memberId, expected) => {
    expect(normalizeDemand(record, memberId)).toMatchObject(expected)
  })

  it.each([
    ['2024-05-06T07:08:09', '2024年05月06日 07:08'],
    ['2024-05-06', '2024年05月06日'],
    ['2024-05-06 7:08', '2024年05月06日'],
    ['昨天', '昨天'],
    [null, ''],
  ])('shows the time %s as %s', (time, expected) => {
    expect(formatDemandDate(time)).toBe(expected)
  })
})
