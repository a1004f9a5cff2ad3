// @vitest-environment node
import { describe, expect, it } from 'vitest'
import { startBackend, type Answer } from '../testing'

const keyOf = (id: number) => encodeURIComponent(btoa(String(id)))
const cover = 'https://media.oss-cn-guangzhou.storage.example/files/myCard/1/2026-03-02/a.png?version=009'

/** 周嘉宁 shows her number to everybody, 陈国栋 to certified members, 吴俊杰 to nobody. */
describe('the number on a card', () => {
  const hidden = { mobile: '', is_show_mobile: 0 }
  it.each([
    ['zhoujianing', '', { mobile: '13800200001', is_show_mobile: 1 }],
    ['chenguodong', '', hidden],
    ['chenguodong', 'songyutong', hidden],
    ['chenguodong', 'zhoujianing', { mobile: '13800200004', is_show_mobile: 2 }],
    ['wujunjie', 'zhoujianing', hidden],
    ['wujunjie', 'wujunjie', { mobile: '13800200006', is_show_mobile: 0 }],
  ])('of %s for %j is %o', async (handle, viewer, shown) => {
    const backend = startBackend()
    const owner = await backend.as(handle)
    const { get } = viewer ? await backend.as(viewer) : backend.guest
    expect((await get(`/user/card/info?u_key=${keyOf(owner.id)}&status=0`)).data).toMatchObject({
      id: owner.id,
      ...shown,
    })
  })

  it('is always there for those who were given the card by a code', async () => {
    const backend = startBackend()
    const owner = await backend.as('wujunjie')
    const { share_code } = (await owner.post('/user/independent-card/share/create', { card_img_url: cover })).data
    const { data } = await backend.guest.get(`/user/independent-card/detail?share_code=${share_code}`)
    expect(data).toMatchObject({ card_img_url: cover, card: { mobile: '13800200006', is_show_mobile: 1 } })
    expect((await backend.guest.get('/user/independent-card/detail?share_code=x')).code).toBe(400)
  })
})

it('shows nothing of a member to those whom the member blocks, on no way', async () => {
  const backend = startBackend()
  const [owner, other] = [await backend.as('renzimo'), await backend.as('zhoujianing')]
  const { share_code } = (await owner.post('/user/independent-card/share/create')).data
  const ways = [
    other.get(`/user/card/info?u_key=${keyOf(owner.id)}`),
    other.get(`/user/independent-card/detail?share_code=${share_code}`),
    other.get(`/circle/user/detail?user_id=${owner.id}`),
    other.get(`/circle/user/dynamics/list?user_id=${owner.id}&for_card=1`),
  ]
  for (const { code, message } of await Promise.all(ways)) {
    expect([code, message]).toEqual([400, expect.stringContaining('被该用户屏蔽')])
  }
  const blocked = async ({ get }: typeof owner, who: string | number) =>
    (await get(`/user/block/show?type=user_info&config_user_id=${who}`)).data.value
  expect(await blocked(other, keyOf(owner.id))).toBe(2)
  expect(await blocked(other, owner.id)).toBe(1)
  expect(await blocked(owner, other.id)).toBe(2)
})

describe('the picture of a card', () => {
  it.each([
    ['https://elsewhere.example/files/myCard/a.png'],
    ['https://media.oss-cn-guangzhou.storage.example/files/client/a.png'],
    ['https://media.oss-cn-guangzhou.storage.example/files/myCard/../client/a.png'],
    ['javascript:alert(1)'],
    [''],
  ])('is never %j', async (card_img_url) => {
    const owner = await startBackend().as('zhoujianing')
    expect((await owner.post('/user/card/edit/cover', { card_img_url })).code).toBe(400)
  })

  it('is made by nobody but the owner', async () => {
    const backend = startBackend()
    const [owner, other] = [await backend.as('zhoujianing'), await backend.as('abudu')]
    await owner.post('/user/card/edit/cover', { card_img_url: cover })
    const form = `card_img_url=${encodeURIComponent(cover.replace('/a.png', '/b.png'))}&user_id=${owner.id}`
    expect((await backend.postForm('/user/card/edit/cover/user', form, other.token)).code).toBe(400)
    const { data } = await backend.guest.get(`/user/card/info?u_key=${keyOf(owner.id)}`)
    expect(data.card_info).toEqual({ card_img_url: cover })
  })

  it('goes with what it shows', async () => {
    const owner = await startBackend().as('zhoujianing')
    await owner.post('/user/card/edit/cover', { card_img_url: cover })
    await owner.post('/v2/user/edit', { is_show_mobile: 0 })
    const { data } = await owner.get(`/user/card/info?u_key=${keyOf(owner.id)}`)
    expect(data.card_info).toEqual({ card_img_url: '' })
  })
})

it('keeps the posts off a card that their author hides there', async () => {
  const backend = startBackend()
  const owner = await backend.as('zhoujianing')
  const list = async ({ get }: { get: (path: string) => Promise<Answer> }) =>
    (await get(`/circle/user/dynamics/list?user_id=${owner.id}&for_card=1&limit=50`)).data.data
  const [{ id }] = await list(owner)
  await owner.post('/circle/user/dynamics/card-show', { content_ids: [id], show_on_card: 0 })
  expect((await list(owner))[0]).toMatchObject({ id, show_on_card: 0 })
  expect((await list(backend.guest)).map((post: { id: number }) => post.id)).not.toContain(id)
})
