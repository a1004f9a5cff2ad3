import { computed, ref, watch } from 'vue'
import type { VideoSurfaceState } from '@/services/feed/videoSurface'

/** Milliseconds in which a player may still tell the time from before a jump. */
const patience = 2000

export type Progress = ReturnType<typeof useProgress>

/** How far the video is, in seconds. It begins anew with each video, and where it was when it goes on. */
export function useProgress(state: () => VideoSurfaceState | undefined, playerKey: () => string) {
  const startTime = ref(0)
  const currentTime = ref(0)
  const duration = ref(0)
  /** A place on the bar under the member's finger, from 0 to 100. */
  const dragged = ref<number>()
  let jump: { position: number; until: number } | undefined

  function begin(): void {
    startTime.value = currentTime.value = state()?.initialTime ?? 0
    duration.value = state()?.duration ?? 0
    dragged.value = undefined
    jump = undefined
  }
  watch(playerKey, begin, { immediate: true, flush: 'sync' })

  /** Answers whether it counts: for a moment after a jump, the player tells of the place that it has left. */
  function follow(position: number, length: number): boolean {
    if (Number.isFinite(length) && length > 0) duration.value = length
    if (jump && performance.now() < jump.until && Math.abs(position - jump.position) > 1) return false
    jump = undefined
    currentTime.value = position
    return true
  }

  return {
    startTime,
    duration,
    dragged,
    percent: computed(
      () => dragged.value ?? (duration.value ? (currentTime.value / duration.value) * 100 : 0),
    ),
    follow,

    jumpTo(position: number): void {
      currentTime.value = position
      jump = { position, until: performance.now() + patience }
    },
  }
}

/** "1:05"; minutes have no limit. */
export function formatTime(seconds: number): string {
  const whole = Math.floor(seconds) || 0
  return `${Math.floor(whole / 60)}:${String(whole % 60).padStart(2, '0')}`
}
