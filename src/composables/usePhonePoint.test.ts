import { effectScope } from 'vue'
import { beforeEach, expect, it, vi } from 'vitest'
import { getGcjLocation } from '@/services/location/picker'
import { requestLocationPermission } from '@/services/permissions/requests'
import { usePhonePoint } from './usePhonePoint'

vi.mock('@/services/location/picker')
vi.mock('@/services/permissions/requests')

const here = { latitude: 23.1, longitude: 113.2, accuracy: 10 }
const refresh = vi.fn()

beforeEach(() => {
  vi.useFakeTimers()
  refresh.mockClear()
  vi.mocked(getGcjLocation).mockResolvedValue(here)
})

it('comes without the phone’s position until the member has allowed it', async () => {
  let allow = () => {}
  vi.mocked(requestLocationPermission).mockReturnValue(new Promise((resolve) => (allow = resolve)))
  const scope = effectScope()
  const point = scope.run(() => usePhonePoint(refresh))!
  const first = point()
  await vi.advanceTimersByTimeAsync(5000)
  await expect(first).resolves.toBeUndefined()
  allow()
  await vi.runAllTimersAsync()
  expect(refresh).toHaveBeenCalledOnce()
  await expect(point()).resolves.toEqual(here)
  scope.stop()
})

it('finds the phone anew for somebody on the way, and keeps to the last place where it stops telling', async () => {
  vi.mocked(requestLocationPermission).mockResolvedValue()
  const scope = effectScope()
  const point = scope.run(() => usePhonePoint(refresh))!
  await point()
  const there = { latitude: 22.5, longitude: 114, accuracy: 10 }
  vi.mocked(getGcjLocation).mockResolvedValue(there)
  await expect(point()).resolves.toEqual(here)
  await expect(point(true)).resolves.toEqual(there)
  vi.mocked(requestLocationPermission).mockRejectedValue(new Error('reject'))
  await expect(point(true)).resolves.toEqual(there)
  expect(refresh).not.toHaveBeenCalled()
  scope.stop()
})

it('reads nothing again for a page that was left', async () => {
  let allow = () => {}
  vi.mocked(requestLocationPermission).mockReturnValue(new Promise((resolve) => (allow = resolve)))
  const scope = effectScope()
  void scope.run(() => usePhonePoint(refresh))!()
  await vi.advanceTimersByTimeAsync(5000)
  scope.stop()
  allow()
  await vi.runAllTimersAsync()
  expect(refresh).not.toHaveBeenCalled()
})
