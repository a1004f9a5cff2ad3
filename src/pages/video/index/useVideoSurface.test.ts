import { effectScope, type EffectScope } from 'vue'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import type { VideoSurfaceLayout } from '@/services/feed/videoSurface'
import { emit, on, type AppEvents } from '@/shell/events'
import { useVideoSurface, type PageState } from './useVideoSurface'

const layout = { width: 375 } as VideoSurfaceLayout
const stateOf = (id: number) => ({ id, items: [{ id }], enabled: true }) as unknown as PageState
const dispatch = vi.fn()
let scope: EffectScope
let surface: ReturnType<typeof useVideoSurface>
let sent: AppEvents['app-video-surface:state'][]
let stopListening: () => void

beforeEach(() => {
  dispatch.mockReset()
  sent = []
  stopListening = on('app-video-surface:state', (state) => sent.push(state))
  scope = effectScope()
  surface = scope.run(() => useVideoSurface(dispatch))!
})
afterEach(() => {
  scope.stop()
  stopListening()
})

const tell = (owner: string, action: 'ready' | 'next') =>
  emit('app-video-surface:event', { owner, action, detail: undefined })

it('tells the view the newest state, whichever of the two is ready first', () => {
  surface.update(stateOf(1))
  tell(surface.owner, 'ready')
  expect(sent).toEqual([])
  surface.mount(layout)
  tell(surface.owner, 'ready')
  surface.update(stateOf(2))
  expect(sent).toMatchObject([{ id: 1, layout, owner: surface.owner }, { id: 1 }, { id: 2 }])
})

it('sends copies', () => {
  const state = stateOf(1)
  surface.update(state)
  surface.mount(layout)
  Object.assign(sent[0]!, { items: [] })
  Object.assign(state.items[0]!, { id: 9 })
  tell(surface.owner, 'ready')
  expect(sent[1]).toMatchObject({ items: [{ id: 9 }] })
  expect(state.items).toHaveLength(1)
})

it('hears its own view only, and neither speaks nor hears once it is closed', () => {
  surface.update(stateOf(1))
  surface.mount(layout)
  tell('video-other', 'ready')
  tell('video-other', 'next')
  expect([sent.length, dispatch.mock.calls.length]).toEqual([1, 0])
  tell(surface.owner, 'next')
  expect(dispatch).toHaveBeenCalledOnce()
  scope.stop()
  tell(surface.owner, 'ready')
  tell(surface.owner, 'next')
  expect(sent.slice(1)).toEqual([{ owner: surface.owner, enabled: false }])
  expect(dispatch).toHaveBeenCalledOnce()
})
