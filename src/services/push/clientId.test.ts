import { afterEach, expect, it, vi } from 'vitest'
import type { PushService } from '@/shell/host/push'
import { getPushClientId } from './clientId'

vi.mock('@/shell/host/simulation', () => ({ simulation: undefined }))

afterEach(() => {
  vi.useRealTimers()
  delete window.hostServices
})

it.each([
  ['that has one', async () => 'c', 'c'],
  ['that fails', () => Promise.reject(new Error('m')), ''],
  ['that never answers', () => new Promise<string>(() => {}), ''],
])('reads the push id of a phone %s', async (_, clientId, id) => {
  vi.useFakeTimers()
  vi.spyOn(console, 'error').mockReturnValue()
  window.hostServices = { push: { clientId } as PushService }
  const answer = getPushClientId()
  await vi.advanceTimersByTimeAsync(3000)
  await expect(answer).resolves.toBe(id)
})

it('reads none where there are no pushes', async () => {
  await expect(getPushClientId()).resolves.toBe('')
})
