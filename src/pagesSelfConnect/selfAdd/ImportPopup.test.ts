import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { ref } from 'vue'
import { feedback } from '@/services/feedback/feedback'
import { navigation } from '@/services/navigation'
import { storage } from '@/services/storage'
import { openPages } from '@/shell/pages/testing'
import { useSpreadsheetImport } from './import/useSpreadsheetImport'
import ImportPopup from './ImportPopup.vue'

vi.mock('./import/useSpreadsheetImport')
vi.mock('@/services/tracking/autoTrack')

it('tells how an import went that ends while the popup is closed', async () => {
  const tell = vi.spyOn(feedback, 'toast').mockReturnValue()
  const state = ref('uploading')
  const status = ref('导入完成：8条成功，2条失败')
  vi.mocked(useSpreadsheetImport).mockReturnValue({ state, status, isBusy: ref(false), reset() {} } as never)
  await openPages({ add: ImportPopup })
  state.value = 'done'
  await flushPromises()
  expect(tell).toHaveBeenCalledExactlyOnceWith('导入完成：8条成功，2条失败')
})

it('shows the imported people also on a phone that has no room to note which map was open', async () => {
  const counts = { success: 8, failure: 2 }
  const rest = { file: {}, progress: ref(100), status: ref(''), isBusy: ref(false), reset() {} }
  vi.mocked(useSpreadsheetImport).mockReturnValue({ state: ref('done'), counts, ...rest } as never)
  const { wrapper } = await openPages({ add: ImportPopup })
  wrapper.getComponent(ImportPopup).vm.open()
  await flushPromises()
  vi.spyOn(storage, 'set').mockImplementation(() => {
    throw new Error('QuotaExceededError')
  })
  const switchTab = vi.spyOn(navigation, 'switchTab').mockResolvedValue()
  await wrapper.findAll('button').find((button) => button.text() === '查看结果')!.trigger('click')
  expect(switchTab).toHaveBeenCalledWith('/pages/connect/index')
})
