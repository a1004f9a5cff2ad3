import { onScopeDispose } from 'vue'
import type {
  VideoSurfaceCommand,
  VideoSurfaceEvent,
  VideoSurfaceLayout,
  VideoSurfaceState,
} from '@/services/feed/videoSurface'
import { deepCopy } from '@/services/values/deepCopy'
import { emit, on } from '@/shell/events'

export type PageState = Omit<VideoSurfaceState, 'owner' | 'layout'>

/**
 * The page's end of the line to the view that plays its videos. Whichever of them comes up last, the view gets the
 * newest state. All that is sent is a copy, so that neither can change what the other holds.
 */
export function useVideoSurface(dispatch: (event: VideoSurfaceEvent) => unknown) {
  const owner = `video-${Date.now()}-${Math.random().toString(36).slice(2)}`
  let layout: VideoSurfaceLayout | undefined
  let state: PageState | undefined

  function send(): void {
    if (layout && state) emit('app-video-surface:state', deepCopy({ ...state, layout, owner }))
  }

  function receive(event: VideoSurfaceEvent): void {
    if (event.owner !== owner) return
    if (event.action === 'ready') send()
    else dispatch(event)
  }

  onScopeDispose(on('app-video-surface:event', receive))
  onScopeDispose(() => emit('app-video-surface:state', { owner, enabled: false }))

  return {
    owner,

    mount(measured: VideoSurfaceLayout): void {
      layout = measured
      send()
    },

    update(changed: PageState): void {
      state = changed
      send()
    },

    command(action: VideoSurfaceCommand['action'], id: VideoSurfaceCommand['id'], value?: number): void {
      emit('app-video-surface:command', { owner, action, id, value })
    },
  }
}
