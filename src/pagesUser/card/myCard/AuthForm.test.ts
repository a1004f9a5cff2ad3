import { flushPromises } from '@vue/test-utils'
import { h } from 'vue'
import { beforeEach, expect, it, vi } from 'vitest'
import { feedback } from '@/services/feedback/feedback'
import type { UserProfile } from '@/services/profile/userApi'
import { serverWith } from '@/services/request/testing'
import { on } from '@/shell/events'
import { sendRequest } from '@/shell/http'
import { openPages } from '@/shell/pages/testing'
import { store } from '@/store'
import AuthForm from './AuthForm.vue'
import MyCardCompanyAddress from './MyCardCompanyAddress.vue'

vi.mock('@/shell/http')
vi.mock('@/services/tracking/autoTrack')

const complete: UserProfile = {
  name: '周嘉宁',
  icon: 'https://media.example/a.png',
  mobile: '13800200001',
  hobbies: [{ tag_id: 3 }],
  company: { company_name: '云帆', address: '华夏路32号', province: '广东省', job_id: 0, job_name: '顾问' },
}
const edit = vi.fn()
const saved = vi.fn()

beforeEach(async () => {
  edit.mockReset()
  saved.mockReset()
  vi.mocked(sendRequest).mockImplementation(
    serverWith({
      '/v2/user/detail': () => ({ data: complete }),
      '/v2/user/edit': ({ data }) => edit(data),
      '/job/list': () => ({ data: [{ id: 2, name: '总经理' }] }),
    }),
  )
  await store.dispatch('session/completeLogin', { accessToken: 't', userId: '1' })
})

async function open(profile: UserProfile, firstStep: 1 | 2 = 1) {
  store.commit('user/SET_PROFILE', profile)
  const form = () => h(AuthForm, { firstStep, completeText: '保存资料', onSaved: saved })
  const { wrapper } = await openPages({ card: { setup: () => form } })
  await flushPromises()
  const press = async (name: string) => {
    await wrapper.findAll('button').find((button) => button.text() === name)!.trigger('click')
    await flushPromises()
  }
  return { wrapper, press, text: () => wrapper.text() }
}

it.each<[UserProfile, 1 | 2, string, string]>([
  [complete, 1, '手机号已确认，姓名已填写，可以进入下一步。', '取消'],
  [{ ...complete, name: 'Tavlo人脉用户' }, 1, '请填写姓名', '取消'],
  [{ ...complete, mobile: '' }, 1, '请先授权手机号并填写姓名', '取消'],
  [{ ...complete, mobile: '' }, 2, '姓名、头像、公司名称和职位已完成，可保存资料。', '取消'],
  [{ ...complete, icon: '' }, 2, '请完成姓名、头像、公司名称和职位信息。', '取消'],
])('tells %o at step %i: %s', async (profile, step, hint, link) => {
  const { wrapper, text } = await open(profile, step)
  expect(text()).toContain(hint)
  expect(text()).toContain(link)
  expect(wrapper.get('.action').attributes('disabled')).toBe(/已/.test(hint) ? undefined : '')
})

it('leads from the first step to a saved profile, and back on the way', async () => {
  const tell = vi.fn()
  const stop = on("userInfo's message is change", tell)
  const { press, text } = await open(complete)
  await press('下一步')
  expect(text()).toContain('补充名片资料')
  await press('上一步')
  await press('下一步')
  await press('保存资料')
  stop()
  expect(edit.mock.lastCall![0]).toMatchObject({
    ...{ name: '周嘉宁', tag_ids: [3], address: '华夏路32号', province: '广东省' },
    ...{ job_id: 0, job_name: '顾问', new_job_name: '顾问' },
  })
  expect(tell.mock.calls).toEqual([[{ source: 'myCard', action: 'profile-supplemented' }]])
  expect(saved).toHaveBeenCalledOnce()
})

it('takes no place without an address, and leaves the region out of a new one', async () => {
  const toast = vi.spyOn(feedback, 'toast')
  const { wrapper, press } = await open(complete, 2)
  const field = wrapper.getComponent(MyCardCompanyAddress)
  field.vm.$emit('select', { longitude: '1', latitude: '2' })
  expect(toast).toHaveBeenLastCalledWith('未获取到地点地址，请重新选择')
  field.vm.$emit('select', { address: '体育西路', longitude: '113.4', latitude: '23.2' })
  await press('保存资料')
  expect(edit.mock.lastCall![0]).toMatchObject({ address: '体育西路', longitude: '113.4' })
  expect(edit.mock.lastCall![0]).not.toHaveProperty('province')
})

it('stays open when the server refuses the profile', async () => {
  vi.spyOn(console, 'error').mockReturnValue()
  edit.mockReturnValueOnce({ code: 500 })
  const { press, text } = await open(complete, 2)
  await press('保存资料')
  expect(saved).not.toHaveBeenCalled()
  expect(text()).toContain('补充名片资料')
})
