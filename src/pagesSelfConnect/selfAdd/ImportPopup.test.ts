import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { navigation } from '@/services/navigation'
import { storage } from '@/services/storage'
import { openPages } from '@/shell/pages/testing'
import { spreadsheetImport } from './import/spreadsheetImport'
import ImportPopup from './ImportPopup.vue'

vi.mock('@/services/tracking/autoTrack')

it('shows why rows failed, and the imported people also on a phone that has no room to note which map was open', async () => {
  const { wrapper } = await openPages({ add: ImportPopup })
  wrapper.getComponent(ImportPopup).vm.open()
  spreadsheetImport.state.value = 'done'
  spreadsheetImport.result.reasons = ['第3行姓名不能为空']
  await flushPromises()
  expect(wrapper.text()).toContain('第3行姓名不能为空')
  vi.spyOn(storage, 'set').mockImplementation(() => {
    throw new Error('QuotaExceededError')
  })
  const switchTab = vi.spyOn(navigation, 'switchTab').mockResolvedValue()
  await wrapper.findAll('button').find((button) => button.text() === '查看结果')!.trigger('click')
  expect(switchTab).toHaveBeenCalledWith('/pages/connect/index')
})

it('no longer shows how an import goes once its page is closed', async () => {
  const { wrapper } = await openPages({ add: ImportPopup })
  wrapper.getComponent(ImportPopup).vm.open()
  expect(spreadsheetImport.isWatched.value).toBe(true)
  wrapper.unmount()
  expect(spreadsheetImport.isWatched.value).toBe(false)
})
