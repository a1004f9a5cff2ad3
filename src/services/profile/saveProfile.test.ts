import { beforeEach, expect, it, vi } from 'vitest'
import { serverWith } from '@/services/request/testing'
import { sendRequest } from '@/shell/http'
import { store } from '@/store'
import { saveProfile } from './saveProfile'

vi.mock('@/shell/http')

const profile = {
  is_show_mobile: '2',
  hobbies: [{ id: 9, tag_id: 3 }],
  user_educations: [{ user_education_id: 7, education_id: 5 }],
}

beforeEach(() => store.commit('user/RESET'))

it('reads the profile first where it is missing, and sends on what the form does not show', async () => {
  const edit = vi.fn()
  vi.mocked(sendRequest).mockImplementation(
    serverWith({
      '/v2/user/detail': () => ({ data: profile }),
      '/v2/user/edit': ({ data }) => edit(data),
    }),
  )
  await saveProfile({ name: '新会员' })
  expect(edit).toHaveBeenCalledWith(
    expect.objectContaining({
      name: '新会员',
      is_show_mobile: 2,
      tag_ids: [3],
      educations: [expect.objectContaining({ id: 7, education_id: 5 })],
    }),
  )
  expect(edit.mock.lastCall?.[0]).not.toHaveProperty('industryTagIds')
})

it('saves no form that another member has filled in', async () => {
  const edit = vi.fn()
  vi.mocked(sendRequest).mockImplementation(serverWith({ '/v2/user/edit': edit }))
  await store.dispatch('session/completeLogin', { accessToken: 't', userId: '8' })
  await expect(saveProfile({ name: '周嘉宁' }, { id: 7 })).rejects.toThrow('登录账号已切换，请重新打开')
  await saveProfile({ name: '周嘉宁' }, { id: 8 })
  expect(edit).toHaveBeenCalledOnce()
  store.commit('session/CLEAR_SESSION')
})

it('saves nothing over a profile that can not be read', async () => {
  const edit = vi.fn()
  vi.mocked(sendRequest).mockImplementation(
    serverWith({ '/v2/user/detail': () => ({ code: 500 }), '/v2/user/edit': edit }),
  )
  await expect(saveProfile({ name: '新会员' })).rejects.toThrow()
  expect(edit).not.toHaveBeenCalled()
})
