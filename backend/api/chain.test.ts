// @vitest-environment node
import { describe, expect, it } from 'vitest'
import { startBackend } from '../testing'

interface Row {
  id: number
  name: string
  is_friends: number | null
  child?: Row[]
}

const countOf = (rows: Row[] = []): number => rows.reduce((sum, row) => sum + 1 + countOf(row.child), 0)

async function chainOf(handle: string) {
  const member = await startBackend().as(handle)
  const number = (await member.get(`/link/check/number/${member.id}`)).data
  const tree: Row[] = (await member.get(`/link/relationlist?user_id=${member.id}`)).data
  return { member, number, tree }
}

it.each([
  ['abudu', 15],
  ['zhoujianing', 69],
  ['hanshuqin', 85],
])('tells everybody who came through %s: %d', async (handle, size) => {
  const { number, tree } = await chainOf(handle)
  expect(number).toBe(size)
  expect(countOf(tree)).toBe(size + 1)
})

it('tells a branch page by page, and somebody who came through two members under both', async () => {
  const { member } = await chainOf('hanshuqin')
  const branch = async (id: number, page = 1): Promise<Row[]> =>
    (await member.get(`/link/one/list/${id}?type=1&limit=50&page=${page}`)).data[0].child.data
  const direct = [...(await branch(member.id)), ...(await branch(member.id, 2))]
  const further = (await Promise.all(direct.slice(0, 6).map(({ id }) => branch(id)))).flat()
  expect([direct.length, further.length]).toEqual([57, 28])
  expect(further.filter(({ id }) => direct.some((other) => other.id === id))).toHaveLength(1)
})

describe('the people around a member', () => {
  it('stand in three lists, and each is offered what fits', async () => {
    const member = await startBackend().as('abudu')
    const around = async (degree: string): Promise<Row[]> =>
      (await member.get(`/link/list/${degree}/${member.id}?limit=100`)).data.data
    const [first, second, third] = await Promise.all(['first', 'second', 'third'].map(around))
    expect(first!.slice(0, 4).map(({ name }) => name)).toEqual(['周嘉宁', '黄思敏', '吴俊杰', '何佩珊'])
    expect(second!.some(({ id }) => first!.some((other) => other.id === id))).toBe(false)

    const friends = (await member.get('/user/friend/list')).data.flatMap(({ data }: { data: object[] }) => data)
    expect(third!.filter(({ is_friends }) => is_friends === 0)).toHaveLength(friends.length)
    expect(third!.length).toBeGreaterThan(friends.length)
  })

  it('are shown to others only while the member wants it', async () => {
    const backend = startBackend()
    const [member, other] = [await backend.as('abudu'), await backend.as('linxiaotong')]
    const close = (is_link: string) => member.post('/link/change/open', { id: member.id, is_link })
    const seenBy = async ({ get }: typeof member) => [
      (await get(`/link/list/first/${member.id}`)).data.total,
      (await get(`/link/one/list/${member.id}?type=1`)).data.length,
    ]
    expect(await seenBy(other)).toEqual([4, 1])
    await close('0')
    expect(await seenBy(other)).toEqual([0, 0])
    expect(await seenBy(member)).toEqual([4, 1])
    expect((await other.post('/link/change/open', { id: member.id, is_link: '1' })).code).not.toBe(200)
  })
})
