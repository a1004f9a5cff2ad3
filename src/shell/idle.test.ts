import { expect, it, vi } from 'vitest'
import { idle } from './idle'

it('waits for a list that is being scrolled to rest', async () => {
  vi.useFakeTimers()
  const done = vi.fn()
  void idle().then(done)
  for (let moves = 0; moves < 5; moves++) {
    await vi.advanceTimersByTimeAsync(400)
    document.body.dispatchEvent(new Event('scroll'))
  }
  expect(done).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(500)
  expect(done).toHaveBeenCalledOnce()
  vi.useRealTimers()
})
