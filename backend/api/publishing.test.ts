// @vitest-environment node
import { expect, it } from 'vitest'
import { startBackend } from '../testing'

it('goods stand in the shop window and, if wanted, in the feed; only their owner edits them', async () => {
  const backend = startBackend()
  const owner = await backend.as('wujunjie')
  const other = await backend.as('hepeishan')
  const shop = async () => (await other.get(`/goods/list?user_id=${owner.id}`)).data.data
  const goods = { title: '茶叶', price: '88', goods_imgs: ['a.png'], status: 1, sort: 5 }
  const { id } = (await owner.post('/user/goods/add', { ...goods, auto_publish_dynamic: 1 })).data
  await owner.post('/user/goods/add', { ...goods, title: '茶具', sort: 9 })
  expect((await shop()).map(({ title }: { title: string }) => title)).toEqual(['茶具', '茶叶'])
  const [post] = (await other.get('/circle/list')).data.data
  expect(post).toMatchObject({ imgs: ['a.png'], user_goods: { id, price: '88' } })

  expect((await other.post(`/user/goods/edit/${id}`, goods)).code).toBe(400)
  await owner.post(`/user/goods/edit/${id}`, { ...goods, status: 2 })
  expect(await shop()).toHaveLength(1)
  expect((await other.get(`/goods/detail/${id}`)).data.status).toBe(2)
})

it('an owner moves goods on and off the shelf together, and deletes them with their posts', async () => {
  const backend = startBackend()
  const owner = await backend.as('wujunjie')
  const other = await backend.as('hepeishan')
  const ids: number[] = []
  for (const title of ['茶叶', '茶具']) {
    ids.push((await owner.post('/user/goods/add', { title, auto_publish_dynamic: 1 })).data.id)
  }
  const shown = async () => (await other.get(`/goods/list?user_id=${owner.id}`)).data.total
  const change = (member: typeof owner, action: string) => member.post(`/user/goods/${action}/batch`, { ids })

  expect((await change(other, 'unpublish')).code).toBe(400)
  expect((await change(owner, 'unpublish')).code).toBe(200)
  expect(await shown()).toBe(0)
  await change(owner, 'publish')
  expect(await shown()).toBe(2)
  await change(owner, 'delete')
  expect(await shown()).toBe(0)
  expect((await other.get(`/circle/user/dynamics/list?user_id=${owner.id}&for_card=1`)).data.data).not.toContainEqual(
    expect.objectContaining({ content: '茶叶' }),
  )
})

it('an owner deletes one of the goods with its posts, and nobody else does', async () => {
  const backend = startBackend()
  const owner = await backend.as('wujunjie')
  const { id } = (await owner.post('/user/goods/add', { title: '茶叶', auto_publish_dynamic: 1 })).data
  const newest = async () => (await owner.get('/circle/list')).data.data[0].user_goods?.id
  expect((await (await backend.as('hepeishan')).delete(`/user/goods/${id}`)).code).toBe(400)
  expect(await newest()).toBe(id)
  expect((await owner.delete(`/user/goods/${id}`)).code).toBe(200)
  expect((await owner.get(`/goods/detail/${id}`)).code).toBe(400)
  expect(await newest()).not.toBe(id)
})

it('an owner sorts goods, all of them or none', async () => {
  const backend = startBackend()
  const owner = await backend.as('wujunjie')
  const ids: number[] = []
  for (const title of ['茶叶', '茶具', '茶点']) ids.push((await owner.post('/user/goods/add', { title })).data.id)
  const [tea, cups, cakes] = ids
  const sort = async (...items: unknown[]) => (await owner.post('/user/goods/sort/batch', { items })).code
  const order = async () =>
    (await owner.get(`/goods/list?user_id=${owner.id}`)).data.data.map((goods: { id: number }) => goods.id)
  // The newest comes first among equals.
  expect(await order()).toEqual([cakes, cups, tea])
  expect(await sort({ id: tea, sort: 999_999 }, { id: cups, sort: 7 })).toBe(200)
  expect(await order()).toEqual([tea, cups, cakes])

  const others = backend.world.goods.find(({ user_id }) => user_id !== owner.id)
  for (const wrong of [{ id: cups, sort: 1_000_000 }, { id: cups, sort: 1.5 }, { id: others?.id, sort: 1 }, null]) {
    expect(await sort({ id: cakes, sort: 9 }, wrong)).toBe(400)
  }
  expect(await sort()).toBe(400)
  expect(await sort(...Array.from({ length: 101 }, () => ({ id: cakes, sort: 9 })))).toBe(400)
  expect(await order()).toEqual([tea, cups, cakes])
})

it('an activity is read like a post and edited by its author, by the fields of the form only', async () => {
  const backend = startBackend()
  const author = await backend.as('wujunjie')
  const other = await backend.as('hepeishan')
  const form = { title: '茶会', begin_at: '2026-04-01', number: '20', address: '天河路1号' }
  const { id } = (await author.post('/activity/user/add', form)).data
  expect((await other.get(`/content/detail/${id}`)).data).toMatchObject({
    data_type: 'activities',
    title: '茶会',
    locations: { address: '天河路1号' },
    activity: { begin_at: '2026-04-01', number: '20' },
  })

  expect((await other.post(`/activity/user/edit/${id}`, form)).code).toBe(400)
  await author.post(`/activity/user/edit/${id}`, { ...form, number: '30', user_id: other.id, is_top: 1 })
  expect((await author.get(`/activity/detail/${id}`)).data).toMatchObject({
    title: '茶会',
    number: '30',
    user_id: author.id,
    is_top: 0,
  })
})
