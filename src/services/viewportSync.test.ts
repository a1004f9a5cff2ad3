import { beforeEach, expect, it, vi } from 'vitest'
import { on } from '@/shell/events'
import { store } from '@/store'
import { handleWindowResize, syncViewport } from './viewportSync'

const announced = vi.fn()
on('app.viewport.resize', ({ windowWidth }) => announced(windowWidth))

beforeEach(() => {
  vi.useFakeTimers()
  syncViewport({ windowWidth: 375, windowHeight: 700 }, true)
  announced.mockReset()
})

it.each([
  ['the last width of a window that is being dragged', [400, 500], [500]],
  ['nothing when the width is the same in the end', [400, 375], []],
])('announces %s', (_case, widths, announcements) => {
  for (const windowWidth of widths) {
    handleWindowResize({ windowWidth, windowHeight: 700 })
    vi.advanceTimersByTime(100)
  }
  expect(announced).not.toHaveBeenCalled()
  vi.advanceTimersByTime(20)
  expect(announced.mock.calls.flat()).toEqual(announcements)
  expect(store.state.app.viewportInfo.windowWidth).toBe(widths[1])
  vi.useRealTimers()
})
