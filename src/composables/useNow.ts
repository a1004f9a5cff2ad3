import { ref, type Ref } from 'vue'
import { onHide, onShow, onUnload } from '@/shell/pages/page'

const minute = 60_000

/** The time, to the minute, while the page is on top: what tells how long something is ago follows it. */
export function useNow(): Readonly<Ref<number>> {
  const now = ref(Date.now())
  let timer: ReturnType<typeof setInterval> | undefined
  const stop = () => clearInterval(timer)
  const follow = () => (now.value = Date.now())
  onShow(() => {
    stop()
    follow()
    timer = setInterval(follow, minute)
  })
  onHide(stop)
  onUnload(stop)
  return now
}
