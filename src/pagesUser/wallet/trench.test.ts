import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { walletRankingApi } from '@/services/rankings/api'
import type { ApiResult } from '@/services/request/client'
import { openPages } from '@/shell/pages/testing'
import Trench from './trench.vue'

vi.mock('@/services/rankings/api')
vi.mock('@/services/tracking/appMonitor')
vi.mock('@/services/tracking/autoTrack')

it('never shows the text of one tab under the other', async () => {
  const answers = new Map<string, (result: ApiResult<string>) => void>()
  vi.mocked(walletRankingApi.channel).mockImplementation(
    ({ type }) => new Promise((resolve) => answers.set(type, resolve)),
  )
  const answer = async (type: string) => {
    answers.get(type)!({ data: `<p>${type} text</p>` } as ApiResult<string>)
    await flushPromises()
  }
  const { wrapper } = await openPages({ trench: Trench })
  await wrapper.findAll('[role=tab]')[1]!.trigger('click')
  await answer('value')
  expect(wrapper.text()).not.toContain('value text')
  await answer('money')
  expect(wrapper.text()).toContain('money text')
  await wrapper.findAll('[role=tab]')[0]!.trigger('click')
  expect(wrapper.text()).not.toContain('money text')
})
