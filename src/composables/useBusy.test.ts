import { expect, it, vi } from 'vitest'
import { feedback } from '@/services/feedback/feedback'
import { useBusy } from './useBusy'

it('runs one task at a time, and the next one also after a failure', async () => {
  const tell = vi.spyOn(feedback, 'toast').mockReturnValue()
  const { isBusy, run } = useBusy()
  let fail!: (error: Error) => void
  const first = run(() => new Promise((_resolve, reject) => (fail = reject)), '保存失败')
  const second = vi.fn(async () => {})

  expect(isBusy.value).toBe(true)
  expect(await run(second, '保存失败')).toBe(false)
  expect(second).not.toHaveBeenCalled()

  fail(new Error('timeout'))
  expect(await first).toBe(false)
  expect(tell).toHaveBeenCalledExactlyOnceWith('保存失败')
  expect(isBusy.value).toBe(false)
  expect(await run(second, '保存失败')).toBe(true)
})
