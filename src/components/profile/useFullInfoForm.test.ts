import { expect, it, vi } from 'vitest'
import { feedback } from '@/services/feedback/feedback'
import { serverWith } from '@/services/request/testing'
import { sendRequest } from '@/shell/http'
import { store } from '@/store'
import { useFullInfoForm } from './useFullInfoForm'

vi.mock('@/shell/http')

const edit = vi.fn()
const profile = {
  icon: 'https://media.example/a.png',
  name: '周嘉宁',
  hobbies: [{ tag_id: 3 }],
  user_tag: [{ tag_id: 4, tag: { tag_name: '软件开发' } }],
  user_educations: [{ id: 7, education_id: 5 }],
  company: { company_name: '云帆', address: '', job_id: 2, job_name: '总经理', province: '广东省' },
}

it('saves what was missing, and deletes nothing that the form does not ask for', async () => {
  const tell = vi.spyOn(feedback, 'toast')
  vi.mocked(sendRequest).mockImplementation(
    serverWith({ '/v2/user/detail': () => ({ data: profile }), '/v2/user/edit': ({ data }) => edit(data) }),
  )
  store.commit('user/RESET')
  const { form, fill, save } = useFullInfoForm()
  await fill()
  expect(await save()).toBe(false)
  expect(tell).toHaveBeenCalledExactlyOnceWith('请选择详细地址')

  form.value.place = { address: '鼓楼区1号', longitude: '118.7', latitude: '32.0' }
  expect(await save()).toBe(true)
  const [sent] = edit.mock.lastCall!
  expect(sent).toMatchObject({
    name: '周嘉宁',
    address: '鼓楼区1号',
    job_id: 2,
    tag_ids: [3],
    industryTagIds: [4],
    educations: [{ id: 7, education_id: 5 }],
  })
  expect(sent).not.toHaveProperty('province')
})
