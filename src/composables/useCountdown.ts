import { onScopeDispose, readonly, ref } from 'vue'

/** Counts seconds down to 0, as for a code that can be asked for again. */
export function useCountdown(seconds: number) {
  const left = ref(0)
  let timer: ReturnType<typeof setInterval> | undefined

  function stop(): void {
    clearInterval(timer)
    left.value = 0
  }

  function start(): void {
    stop()
    left.value = seconds
    timer = setInterval(() => {
      left.value--
      if (!left.value) stop()
    }, 1000)
  }

  onScopeDispose(stop)
  return { left: readonly(left), start, stop }
}
