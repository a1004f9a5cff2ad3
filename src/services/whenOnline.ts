import { watch } from 'vue'
import { store } from '@/store'

/** Waits for a phone without a network to get one again, for so many milliseconds at most. */
export async function whenOnline(limit: number): Promise<void> {
  const isOnline = () => store.state.app.networkType !== 'none'
  if (isOnline()) return
  await new Promise<void>((resolve) => {
    const timer = setTimeout(resolve, limit)
    watch(isOnline, () => (clearTimeout(timer), resolve()), { once: true })
  })
}
