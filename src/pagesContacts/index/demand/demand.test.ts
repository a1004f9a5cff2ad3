import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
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
