import { ref } from 'vue'
import { isAppVisible, onAppVisibility } from '@/shell/lifecycle'
import { serverTime } from './request/serverClock'

const minute = 60_000
const minutes = ref(0)

/** The server's time. What is drawn with it, such as how long something is ago, is drawn anew each minute. */
export function runningTime(): number {
  void minutes.value
  return serverTime()
}

/** A phone in somebody's pocket draws nothing; whoever takes it out sees the time at once. */
export function startClock(): void {
  setInterval(() => isAppVisible() && minutes.value++, minute)
  onAppVisibility((isVisible) => isVisible && minutes.value++)
}
