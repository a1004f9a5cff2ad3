import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import DemandCard from '@/components/demand/DemandCard.vue'
import { feedback } from '@/services/feedback/feedback'
import { serverWith } from '@/services/request/testing'
import { sendRequest } from '@/shell/http'
import { memoryHistory, openPages } from '@/shell/pages/testing'
import Demand from './demand.vue'

vi.mock('@/services/tracking/appMonitor')
vi.mock('@/services/tracking/autoTrack')
vi.mock('@/shell/http')

it('shows the list in place of a shared demand that does not open', async () => {
  const demands = () => ({ data: { data: [{ id: 5, title: '转让工位' }] } })
  vi.mocked(sendRequest).mockImplementation(serverWith({ '/circle/list': demands }))
  const { wrapper } = await openPages({ list: Demand }, { history: memoryHistory(['/list?share_demand_id=5']) })
  await flushPromises()
  await vi.waitFor(() => expect(wrapper.text()).toContain('转让工位'))
})

it('says what an author without an account lacks', async () => {
  const toast = vi.spyOn(feedback, 'toast').mockReturnValue()
  const demands = () => ({ data: { data: [{ id: 5, title: '转让工位', user: { name: '平台' } }] } })
  vi.mocked(sendRequest).mockImplementation(serverWith({ '/circle/list': demands }))
  const { wrapper } = await openPages({ list: Demand })
  await flushPromises()
  const card = wrapper.getComponent(DemandCard)
  card.vm.$emit('sayHi', card.props('item'))
  card.vm.$emit('viewCard', card.props('item'))
  expect(toast.mock.calls).toEqual([['该用户暂未提供聊天账号'], ['该用户暂未提供名片']])
})
