import { expect, it, vi } from 'vitest'
import { feedback } from '@/services/feedback/feedback'
import { useLateComponent } from './useLateComponent'

it('says when it cannot be loaded, and is there with the next tap', async () => {
  const toast = vi.spyOn(feedback, 'toast').mockReturnValue()
  const sheet = { render: () => null }
  const load = vi.fn().mockRejectedValueOnce(new Error('Failed to fetch')).mockResolvedValue({ default: sheet })
  const { component, isReady } = useLateComponent(load)
  expect(await isReady()).toBe(false)
  expect(toast).toHaveBeenCalledWith('打开失败，请检查网络后重试')
  expect(await isReady()).toBe(true)
  expect(component.value).toBe(sheet)
})
