import { afterEach, describe, expect, it, vi } from 'vitest'
import * as device from '@/shell/device'
import { computeRpxRatio, getNavigationMetrics, getViewportInfo, toRpx } from './viewport'

vi.mock('@/shell/device', { spy: true })

const phoneWindow = {
  windowWidth: 390,
  windowHeight: 700,
  screenWidth: 390,
  screenHeight: 844,
  statusBarHeight: 24,
  safeAreaInsets: { bottom: 34 },
  pixelRatio: 3,
}

afterEach(() => vi.restoreAllMocks())

it.each([
  [390, 0.52],
  [500, 500 / 750],
  [501, 0.5],
  [768, 0.5],
  ['390', 0.52],
  [0, 0.5],
  [undefined, 0.5],
])('counts a width of %s as %f px for each design unit', (width, ratio) => {
  expect(computeRpxRatio(width)).toBeCloseTo(ratio)
})

it('writes lengths in design units', () => {
  expect(toRpx(88)).toBe('88rpx')
})

it('adds the bar to the status bar', () => {
  expect(getNavigationMetrics({ statusBarHeight: 24 })).toMatchObject({ navigationTotalHeight: 68 })
  expect(getNavigationMetrics({})).toMatchObject({ statusBarHeight: 0, navigationTotalHeight: 44 })
})

describe('getViewportInfo', () => {
  it.each([
    ['the given size', { windowWidth: 768, windowHeight: 1024 }, phoneWindow, [768, 1024]],
    ['the window', { windowWidth: 0 }, phoneWindow, [390, 700]],
    ['the screen', {}, { ...phoneWindow, windowWidth: 0, windowHeight: 0 }, [390, 844]],
  ])('takes the size from %s', (_, size, window, [windowWidth, windowHeight]) => {
    vi.mocked(device.windowInfo).mockReturnValue(window)
    expect(getViewportInfo(size)).toMatchObject({ windowWidth, windowHeight })
  })

  it('leaves out what the phone cannot tell', () => {
    vi.mocked(device.windowInfo).mockReturnValue(phoneWindow)
    vi.mocked(device.deviceInfo).mockImplementation(() => {
      throw new Error('not supported')
    })
    const info = getViewportInfo()
    expect(info).toMatchObject({ appVersionCode: 475, navigationTotalHeight: 68, rpxRatio: 0.52 })
    expect(info).not.toHaveProperty('osName')
  })
})
