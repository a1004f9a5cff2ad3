import { beforeEach, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { feedback } from '@/services/feedback/feedback'
import { navigation } from '@/services/navigation'
import { emit } from '@/shell/events'
import { topPage } from '@/shell/pages/stack'
import { store } from '@/store'
import { useMapDialogs } from './useMapDialogs'

vi.mock('@/services/navigation', () => ({ navigation: { push: vi.fn() } }))
vi.mock('@/shell/pages/stack')

const question = { title: '温馨提示', text: '确定？', confirmTx: '确定' }
const { gate, openTipDialog } = effectScope().run(useMapDialogs)!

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

it('offers guests one way to sign in, until it is closed, and goes on with what they tapped last', async () => {
  await store.dispatch('session/clear')
  const steps: string[] = []
  const tap = (name: string) => gate(() => steps.push(name))
  tap('declined')
  emit('connect:loginOverlayClosed')
  expect(navigation.push).toHaveBeenCalledTimes(1)

  tap('greet')
  tap('save')
  expect(navigation.push).toHaveBeenCalledTimes(2)
  await store.dispatch('session/completeLogin', { accessToken: 'token', userId: '7' })
  emit('connect:loginOverlayClosed')
  emit('connect:loginOverlayClosed')
  expect(steps).toEqual(['save'])
})
