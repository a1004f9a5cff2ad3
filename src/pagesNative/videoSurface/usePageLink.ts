import { computed, nextTick, onMounted, onScopeDispose, shallowRef } from 'vue'
import type {
  VideoSurfaceActions,
  VideoSurfaceCommand,
  VideoSurfaceEvent,
  VideoSurfaceState,
} from '@/services/feed/videoSurface'
import { deepCopy } from '@/services/values/deepCopy'
import { toText, type Id } from '@/services/values/fields'
import { emit, on, type AppEvents } from '@/shell/events'

/** What the page said last, and the way to tell it something. Other pages of videos can be open below it. */
export function usePageLink(owner: string, obey: (command: VideoSurfaceCommand) => void) {
  const state = shallowRef<VideoSurfaceState>()
  const currentId = computed(() => toText(state.value?.id))

  /** A page that closes says no more than that; its last video stays to be seen while it slides away. */
  function receive(sent: AppEvents['app-video-surface:state']): void {
    if (sent.owner !== owner) return
    if ('items' in sent) state.value = sent
    else if (state.value) state.value = { ...state.value, enabled: false, playable: false }
  }

  function send<A extends keyof VideoSurfaceActions>(
    action: A,
    ...[detail, id = state.value?.id]: VideoSurfaceActions[A] extends void
      ? [detail?: undefined, id?: Id]
      : [detail: VideoSurfaceActions[A], id?: Id]
  ): void {
    emit('app-video-surface:event', { owner, id, action, detail: deepCopy(detail) } as VideoSurfaceEvent)
  }

  onScopeDispose(on('app-video-surface:state', receive))
  onScopeDispose(
    on('app-video-surface:command', (command) => {
      if (command.owner === owner && toText(command.id) === currentId.value) obey(command)
    }),
  )
  onMounted(async () => {
    await nextTick()
    send('ready')
  })

  return { state, currentId, send }
}

export type Send = ReturnType<typeof usePageLink>['send']
