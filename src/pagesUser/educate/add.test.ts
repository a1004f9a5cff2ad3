import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { feedback } from '@/services/feedback/feedback'
import { serverWith } from '@/services/request/testing'
import { showActionSheet } from '@/shell/actionSheet'
import { sendRequest } from '@/shell/http'
import { pushPage, topPage } from '@/shell/pages/stack'
import { memoryHistory, openPages } from '@/shell/pages/testing'
import AddSchool from './add.vue'

vi.mock('@/services/tracking/autoTrack')
vi.mock('@/shell/actionSheet')
vi.mock('@/shell/http')

it.each([
  ['itself', () => {}, 'list'],
  ['no page that was opened meanwhile', () => pushPage('/other'), 'other'],
])('closes %s once a school is proposed', async (_, meanwhile, route) => {
  const propose = vi.fn(meanwhile)
  const types = () => ({ data: [{ label: '大学', value: 1 }] })
  vi.mocked(sendRequest).mockImplementation(serverWith({ '/education/history?data_type=2': types, '/education/add': propose }))
  vi.mocked(showActionSheet).mockResolvedValue(0)
  vi.spyOn(feedback, 'confirm').mockResolvedValue(true)
  const history = memoryHistory(['/list', '/add?text=云山学院'])
  const { wrapper } = await openPages({ list: () => null, other: () => null, add: AddSchool }, { history })
  await flushPromises()
  await wrapper.findAll('button').find((button) => button.text().includes('学校类型'))!.trigger('click')
  await flushPromises()
  await wrapper.findAll('button').find((button) => button.text() === '提交')!.trigger('click')
  await flushPromises()
  expect(propose).toHaveBeenCalledOnce()
  expect(topPage()?.route).toBe(route)
})
