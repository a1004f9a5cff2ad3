import { onAppVisibility } from '@/shell/lifecycle'
import { onNetworkChange } from '@/shell/network'

const shortestPause = 200
const longestPause = 15_000

const waiting = new Set<() => void>()

/** Ends all pauses: the cloud can probably be reached again. */
export function hurry(): void {
  for (const go of [...waiting]) go()
}

export function hurryOnComeback(): void {
  onNetworkChange(({ isConnected }) => isConnected && hurry())
  onAppVisibility((isVisible) => isVisible && hurry())
}

/** Before another attempt. It ends early when the network or the app comes back. */
export function pause(length: number): Promise<void> {
  return new Promise((resolve) => {
    const go = () => {
      clearTimeout(timer)
      waiting.delete(go)
      resolve()
    }
    const timer = setTimeout(go, length)
    waiting.add(go)
  })
}

/** Each pause is longer than the one before. */
export function growingPauses() {
  let next = shortestPause
  return {
    wait(): Promise<void> {
      const length = next
      next = Math.min(length * 2, longestPause)
      return pause(length)
    },
    startOver(): void {
      next = shortestPause
    },
  }
}
