import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { ref } from 'vue'
import { feedback } from '@/services/feedback/feedback'
import { openPages } from '@/shell/pages/testing'
import { useSpreadsheetImport } from './import/useSpreadsheetImport'
import ImportPopup from './ImportPopup.vue'

vi.mock('./import/useSpreadsheetImport')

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
