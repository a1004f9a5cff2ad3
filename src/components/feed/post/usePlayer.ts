import { reactive } from 'vue'
import { onHide, onUnload } from '@/shell/pages/page'

/** The one video of a post that plays. */
export function usePlayer() {
  const stopped = () => ({ selected: -1, hasStarted: false, isFullscreen: false })
  const player = reactive({
    ...stopped(),
    select(index: number): void {
      if (index !== player.selected) Object.assign(player, stopped(), { selected: index })
    },
    stop: () => void Object.assign(player, stopped()),
    noteStart: () => void (player.hasStarted = true),
    noteFullscreen: (isFull: boolean) => void (player.isFullscreen = isFull),
  })

  onHide(player.stop)
  onUnload(player.stop)
  return player
}

export type Player = ReturnType<typeof usePlayer>
