// @vitest-environment node
import { expect, it } from 'vitest'
import { startBackend } from '../testing'
import { day } from '../world/time'

it('a member reads everything that the form of the profile shows', async () => {
  const member = await startBackend().as('zhoujianing')
  const { data } = await member.get('/v2/user/detail')
  expect(data).toMatchObject({
    name: '周嘉宁',
    mobile: '13800200001',
    province: '广东省',
    city: '汕头市',
    area: '潮南区',
    hobbies: [{ tag: { tag_name: '徒步' } }, { tag: { tag_name: '茶道' } }, { tag: { tag_name: '创业沙龙' } }],
    user_tag: [{ tag: { tag_name: '软件开发' } }],
    user_educations: [{ education_id: 1, school_name: '华南理工大学', major: '机械工程' }],
    company: { company_name: '广州云帆智联科技有限公司', job_name: '创始人', company_video: [] },
    is_link: 1,
  })
})

it('ranks members by those they vouched for, in a month and ever', async () => {
  const backend = startBackend()
  const ranks = async (handle: string) =>
    (await (await backend.as(handle)).get('/user/center/info')).data.tavlo_ranking
  const [first, newcomer] = [await ranks('zhoujianing'), await ranks('13800200064')]
  expect(newcomer.month_auth_user_sort).toBeGreaterThan(1)
  expect(newcomer.total_auth_user_sort).toBeGreaterThan(newcomer.month_auth_user_sort)
  expect(first.total_auth_user_sort).toBe(1)
})

it('rewards members for whom they bring, and ranks what they earned in a year and ever', async () => {
  const backend = startBackend()
  const center = async () => (await (await backend.as('liangweihao')).get('/user/center/info')).data
  const member = await backend.as('liangweihao')
  const { balance } = await center()
  await backend.guest.post('/v2/auth/uni/login', { access_token: 'uni:13900000000', invite_user_id: member.id })
  await member.post('/user/prove/for', { user_id: (await backend.as('caizexin')).id })
  const { balance: risen, tavlo_ranking } = await center()
  expect(risen).toEqual({ total_tavlo: balance.total_tavlo + 70, amount: balance.amount + 15 })

  backend.wait(400 * day)
  expect(tavlo_ranking.total_sort).toBeGreaterThan(1)
  expect((await center()).tavlo_ranking).toMatchObject({ sort: 1, total_sort: tavlo_ranking.total_sort })
})
