import { videoApi } from '@/services/feed/videoApi'
import { reportScopedError } from '@/services/tracking/appMonitor'

/** Tells the server how far each video was watched, once for each time that it was on. */
export function useWatchReports() {
  const furthest = new Map<string, { position: number; duration: number }>()

  return {
    note(id: string, position: number, duration: number): void {
      furthest.set(id, { position: Math.max(position, furthest.get(id)?.position ?? 0), duration })
    },

    send(id: string): void {
      const { position, duration } = furthest.get(id) ?? { position: 0, duration: 0 }
      furthest.delete(id)
      if (position <= 0) return
      const report = () => videoApi.reportView(id, position, duration)
      // The next video comes first.
      setTimeout(() => report().catch((error) => reportScopedError(error, 'video.view')))
    },
  }
}
