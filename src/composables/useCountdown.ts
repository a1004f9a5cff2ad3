import { onScopeDispose, readonly, ref } from 'vue'

/** Counts seconds down to 0, as for a code that can be asked for again. */
export function useCountdown(seconds: number) {
  const left = ref(0)
  let timer: ReturnType<typeof setInterval> | undefined

  function stop(): void {
    clearInterval(timer)
    left.value = 0
  }

  /**
   * By the clock: the phone holds timers while the member reads the code in another app. Where the clock is put back
   * meanwhile, each tick is a second.
   */
  function start(): void {
    stop()
    const end = Date.now() + seconds * 1000
    left.value = seconds
    timer = setInterval(() => {
      const shown = Math.min(left.value - 1, Math.round((end - Date.now()) / 1000))
      left.value = Math.max(0, shown)
      if (!left.value) stop()
    }, 1000)
  }

  onScopeDispose(stop)
  return { left: readonly(left), start, stop }
}
