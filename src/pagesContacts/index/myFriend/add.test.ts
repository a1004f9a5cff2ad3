import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { relationshipApi } from '@/services/friends/api'
import { memoryHistory, openPages } from '@/shell/pages/testing'
import { store } from '@/store'
import AddFriend from './add.vue'

vi.mock('@/services/tracking/appMonitor')
vi.mock('@/services/tracking/autoTrack')

it('greets in the name of a member whose profile comes late, until they write something else', async () => {
  const apply = vi.spyOn(relationshipApi, 'applyFriend').mockResolvedValue({} as never)
  const { wrapper } = await openPages({ add: AddFriend }, { history: memoryHistory(['/add?friend_user_id=8']) })
  expect(wrapper.text()).toContain('登录后添加好友')

  await store.dispatch('session/completeLogin', { accessToken: 'a', userId: '7' })
  await flushPromises()
  const company = { company_name: '远山科技', job_name: '总监' }
  store.commit('user/SET_PROFILE', { name: '小林', company })
  await flushPromises()
  const field = wrapper.get('textarea')
  expect(field.element.value).toBe('您好，我是远山科技的总监 小林')

  await field.setValue(' 昨天展会上见过 ')
  store.commit('user/SET_PROFILE', { name: '林晓', company })
  await wrapper.get('.send').trigger('click')
  await flushPromises()
  expect(apply.mock.calls).toEqual([[{ friend_user_id: '8', type: 2, msg: '昨天展会上见过' }]])
})
