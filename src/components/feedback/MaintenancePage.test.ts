import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { appConfigApi } from '@/services/config/api'
import { openPages } from '@/shell/pages/testing'
import MaintenancePage from './MaintenancePage.vue'

vi.mock('@/services/tracking/autoTrack')

it('reads the notice again when it could not be read', async () => {
  const answer = { code: 200, data: [{}, { value: '<p>今晚升级</p>' }] }
  vi.spyOn(appConfigApi, 'maintenance').mockRejectedValueOnce(new Error('offline')).mockResolvedValue(answer as never)
  const { wrapper } = await openPages({ notice: MaintenancePage })
  await flushPromises()
  expect(wrapper.text()).toContain('公告加载失败')
  await wrapper.get('.app-read-failure button').trigger('click')
  await flushPromises()
  expect(wrapper.text()).toContain('今晚升级')
})
