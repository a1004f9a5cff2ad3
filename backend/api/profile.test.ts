// @vitest-environment node
import { expect, it } from 'vitest'
import { startBackend } from '../testing'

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

it('rewards members for whom they bring', async () => {
  const backend = startBackend()
  const member = await backend.as('liangweihao')
  const balance = async () => (await member.get('/user/center/info')).data.balance
  const { total_tavlo, amount } = await balance()
  await backend.guest.post('/v2/auth/uni/login', { access_token: 'uni:13900000000', invite_user_id: member.id })
  await member.post('/user/prove/for', { user_id: (await backend.as('caizexin')).id })
  expect(await balance()).toEqual({ total_tavlo: total_tavlo + 70, amount: amount + 15 })
})
