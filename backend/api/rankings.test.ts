// @vitest-environment node
import { expect, it } from 'vitest'
import { startBackend } from '../testing'
import { day } from '../world/time'

it.each([
  ['current', 'sort'],
  ['totalRanking', 'total_sort'],
  ['monthAuthRanking', 'month_auth_user_sort'],
  ['totalAuthRanking', 'total_auth_user_sort'],
])('counts the rows of %s from the best, and ranks a member as their profile does', async (call, rank) => {
  const backend = startBackend()
  const { all, owner } = (await backend.guest.get(`/ranking/${call}`)).data
  expect(owner).toBeNull()
  expect(all.length).toBeGreaterThan(3)
  expect(all.map((row: Record<string, number>) => row[rank])).toEqual(all.map((_: unknown, index: number) => index + 1))

  const member = await backend.as(all[2].user_id)
  expect((await member.get(`/ranking/${call}`)).data.owner[rank]).toBe(3)
  expect((await member.get('/user/center/info')).data.tavlo_ranking[rank]).toBe(3)
})

it('counts what members do at once, and for as long as a board looks back', async () => {
  const backend = startBackend()
  const member = await backend.as('liangweihao')
  const figures = async () => {
    const { get } = await backend.as('liangweihao')
    const own = async (call: string, score: string) => (await get(`/ranking/${call}`)).data.owner[score]
    return {
      month: await own('monthRanking', 'month_tavlo'),
      year: await own('current', 'tavlo'),
      total: await own('totalRanking', 'total_tavlo'),
      referralsOfMonth: await own('monthAuthRanking', 'month_auth_user'),
      referrals: await own('totalAuthRanking', 'total_auth_user'),
    }
  }
  const before = await figures()
  const proof = { access_token: 'uni:13900000000', invite_user_id: member.id }
  const { data } = await backend.guest.post('/v2/auth/uni/login', proof)
  const profile = { name: '许知远', company_name: '知远茶行', job_id: 1, address: '体育西路1号' }
  await backend.clientWith(data.access_token).post('/v2/user/edit', profile)
  await member.post('/user/prove/for', { user_id: (await backend.as('caizexin')).id })
  const total = before.total + 70
  const referrals = before.referrals + 1
  expect(await figures()).toEqual({
    month: before.month + 70,
    year: before.year + 70,
    total,
    referralsOfMonth: before.referralsOfMonth + 1,
    referrals,
  })

  backend.wait(400 * day)
  expect(await figures()).toEqual({ month: 0, year: 0, total, referralsOfMonth: 0, referrals })
  const center = await (await backend.as('liangweihao')).get('/user/center/info')
  expect(center.data.tavlo_ranking.sort).toBeNull()
})

it('gives points that come back to the boards that had lost them, and to no other', async () => {
  const backend = startBackend()
  const member = await backend.as('zhoujianing')
  const figure = async () => (await (await backend.as('zhoujianing')).get('/ranking/monthRanking')).data.owner.month_tavlo
  const activity = backend.world.contents.where(({ title }) => title === '年度会员大会：把账本打开')[0]!
  Object.assign(activity.activity!, { apply_end_at: '2099-01-01 00:00', end_at: '2099-01-01 00:00' })
  const before = await figure()
  const form = { name: '周嘉宁', company_name: '云帆智联', job: '创始人', tavlo_val: '100' }
  const { data } = await member.post('/activity/apply/add', { ...form, content_id: activity.id })
  expect(await figure()).toBe(before - 100)
  const order_id = (await member.get(`/activity/apply/detail/${data.id}`)).data.order.id
  await backend.guest.post('/local/payment', { order_id, outcome: 'paid' })

  backend.wait(40 * day)
  const refusal = { member: member.id, title: activity.title, decision: 'refuse', reason: '场地取消' }
  await backend.guest.post('/local/application', refusal)
  expect(await figure()).toBe(0)
})

it('tells the reward of each board, and of no other', async () => {
  const { guest } = startBackend()
  const plan = async (type: string) => (await guest.get(`/ranking/weekRanking/info?type=${type}`)).data
  expect((await plan('auth_month')).desc).toContain('引荐人月度奖励')
  expect(await plan('constructor')).toBeNull()
})
