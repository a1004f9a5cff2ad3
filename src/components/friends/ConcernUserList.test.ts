import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { h } from 'vue'
import { relationshipApi } from '@/services/friends/api'
import { openPages } from '@/shell/pages/testing'
import ConcernUserList from './ConcernUserList.vue'

vi.mock('@/services/tracking/autoTrack')

const member = { user: { id: 4, name: '小林' } }
const account = { operate_user: { id: 4, name: '活动助手', type: 1 } }

it.each([
  ['a follow', 1, 1, { ...member, concern_id: 9 }, { concern_id: 9, type: 1, operate_type: 'cancel' }],
  ['a followed account', 1, 2, account, { concern_id: 4, type: 2, operate_type: 'cancel' }],
  ['a fan', 2, 1, member, { concern_id: 4, type: 1, operate_type: 'add' }],
  ['a fan of an account with the same number', 2, 2, member, { concern_id: 4, type: 1, operate_type: 'add' }],
] as const)('changes whether %s is followed', async (_, dataType, initialUserType, record, change) => {
  vi.spyOn(relationshipApi, 'concernList').mockResolvedValue({ data: { data: [record] } } as never)
  const operate = vi.spyOn(relationshipApi, 'concernOperate').mockResolvedValue({} as never)
  const { wrapper } = await openPages({
    list: () => h(ConcernUserList, { userId: initialUserType === 2 ? '4' : '1', dataType, initialUserType }),
  })
  await flushPromises()
  const button = wrapper.get('.follow')
  const before = button.text()
  void button.trigger('click')
  void button.trigger('click')
  await flushPromises()
  expect(operate.mock.calls).toEqual([[change]])
  expect([before, button.text()].sort()).toEqual(['关注', '已关注'])
})
