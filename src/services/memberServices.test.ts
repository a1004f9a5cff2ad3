import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { memberServices, reconnectUserServices } from './memberServices'

it('starts every service as its own, and tells which one failed', async () => {
  const report = vi.spyOn(console, 'error').mockReturnValue()
  const failure = new Error('m')
  const { notificationCenter, pushService } = memberServices
  const start = vi.spyOn(notificationCenter, 'start').mockImplementation(() => {
    throw failure
  })
  const register = vi.spyOn(pushService, 'ensureRegistered')
  reconnectUserServices()
  await flushPromises()
  expect(start.mock.contexts).toEqual([notificationCenter])
  expect(register.mock.contexts).toEqual([pushService])
  expect(report).toHaveBeenCalledExactlyOnceWith('[background]', failure)
})
