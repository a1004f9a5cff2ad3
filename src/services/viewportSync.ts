import { emit } from '@/shell/events'
import { store } from '@/store'
import { getViewportInfo, type ViewportInfo, type WindowSize } from './viewport'

/** A window that is being turned or dragged reports many sizes; the last one counts. */
const resizeDelay = 120

let pendingSize: WindowSize | undefined
let resizeTimer: ReturnType<typeof setTimeout> | undefined

/** Stores the viewport and announces it when its width has changed; `forced` stores it silently. */
export function syncViewport(size?: WindowSize, forced = false): ViewportInfo {
  const info = getViewportInfo(size)
  const { windowWidth } = info
  const isChanged = windowWidth !== 0 && windowWidth !== store.state.app.viewportInfo.windowWidth
  if (forced || isChanged) store.commit('app/SET_VIEWPORT_INFO', info)
  if (isChanged && !forced) emit('app.viewport.resize', info)
  return info
}

export function handleWindowResize(size: WindowSize): void {
  if (size.windowWidth > 0) pendingSize = size
  clearTimeout(resizeTimer)
  resizeTimer = setTimeout(() => {
    const latest = pendingSize
    pendingSize = resizeTimer = undefined
    syncViewport(latest)
  }, resizeDelay)
}

export function isResizePending(): boolean {
  return resizeTimer !== undefined
}
