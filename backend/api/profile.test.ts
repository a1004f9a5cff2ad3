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
