import { afterEach, expect, it, vi } from 'vitest'
import { deviceInfo, windowInfo } from './device'

afterEach(() => localStorage.clear())

it.each([
  ['Linux; Android 13; HUAWEI NOH-AN00 Build/TP1A.220624; wv', 'HUAWEI', 'HUAWEI NOH-AN00'],
  ['Linux; Android 14; SM-S9210 Build/UP1A', 'SM-S9210', 'SM-S9210'],
  ['iPhone; CPU iPhone OS 17_4 like Mac OS X', '', ''],
])('reads brand and model of a phone that says "%s"', (system, brand, model) => {
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(`Mozilla/5.0 (${system}) Mobile`)
  expect(deviceInfo()).toMatchObject({ brand, model, deviceBrand: brand, deviceModel: model })
})

it('knows the phone again in the next run', async () => {
  const nextRun = async () => {
    vi.resetModules()
    return (await import('./device')).deviceInfo().deviceId
  }
  const first = await nextRun()
  expect(first).toMatch(/^[\da-f-]{36}$/)
  expect(await nextRun()).toBe(first)
})

it('tells what the lower edge of the screen keeps free', () => {
  document.documentElement.style.setProperty('--safe-bottom', '34px')
  expect(windowInfo().safeAreaInsets.bottom).toBe(34)
})

it.each([
  [375, 375],
  [768, 768],
  [1440, 768],
])('in a window of %i px, fills %i px', (window, width) => {
  vi.stubGlobal('innerWidth', window)
  expect(windowInfo().windowWidth).toBe(width)
})
