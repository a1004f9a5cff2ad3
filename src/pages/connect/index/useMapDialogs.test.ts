import { beforeEach, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { feedback } from '@/services/feedback/feedback'
import { navigation } from '@/services/navigation'
import { emit } from '@/shell/events'
import { topPage } from '@/shell/pages/stack'
import { useMapDialogs } from './useMapDialogs'

vi.mock('@/services/navigation', () => ({ navigation: { push: vi.fn() } }))
vi.mock('@/shell/pages/stack')

const question = { title: '温馨提示', text: '确定？', confirmTx: '确定' }
const { openTipDialog } = effectScope().run(useMapDialogs)!

function showOnTop(route: string): void {
  vi.mocked(topPage).mockReturnValue({ route } as ReturnType<typeof topPage>)
}

beforeEach(() => {
  vi.mocked(navigation.push).mockReset().mockResolvedValue()
  showOnTop('pages/connect/modalOverlay')
})

it('asks one question at a time', async () => {
  const first = openTipDialog(question)
  await expect(openTipDialog(question)).resolves.toBe(false)
  emit('connect:tipDialogResult', { confirmed: true })
  await expect(first).resolves.toBe(true)
  expect(navigation.push).toHaveBeenCalledTimes(1)
})

it('asks again after a question that could not be shown', async () => {
  const toast = vi.spyOn(feedback, 'toast').mockImplementation(() => {})
  vi.mocked(navigation.push).mockRejectedValueOnce(new Error('no such page'))
  await expect(openTipDialog(question)).resolves.toBe(false)
  expect(toast).toHaveBeenCalledWith('提示页面打开失败')

  showOnTop('pages/connect/index')
  await expect(openTipDialog(question)).resolves.toBe(false)
  expect(navigation.push).toHaveBeenCalledTimes(2)
  expect(toast).toHaveBeenCalledTimes(1)
})
