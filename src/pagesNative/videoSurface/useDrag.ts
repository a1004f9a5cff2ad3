import { ref } from 'vue'
import { pointOf, type createTapGesture, type Point } from './tapGesture'

/** Milliseconds for which the glide of one turn of a wheel can go on. */
const wheelRest = 500
const leastTurn = 8

export type Drag = ReturnType<typeof useDrag>

/** Lets the video follow the finger, and gives the touches on to those who tell what they mean. */
export function useDrag(gesture: ReturnType<typeof createTapGesture>, key: () => string) {
  /** Pixels by which the finger has moved the video. */
  const offset = ref(0)
  let start: Point | undefined
  let turnedAt = -Infinity

  function release(): void {
    start = undefined
    offset.value = 0
  }

  return {
    offset,

    listeners: {
      touchstart(event: TouchEvent) {
        release()
        if (event.touches.length === 1) start = pointOf(event)
        gesture.touchStart(key(), event)
      },
      touchmove(event: TouchEvent) {
        // After a flick a browser takes the next tap for one that stops a scroll.
        if (event.cancelable) event.preventDefault()
        gesture.touchMove(event)
        const point = pointOf(event)
        if (start && point) offset.value = point.y - start.y
      },
      touchend(event: TouchEvent) {
        release()
        gesture.touchEnd(key(), event)
      },
      touchcancel() {
        release()
        gesture.touchCancel()
      },
    },

    /** For those without a touch screen: one video for each turn of the wheel. */
    wheel({ deltaY, timeStamp }: WheelEvent, turn: (step: 1 | -1) => void): void {
      const isGlide = timeStamp - turnedAt < wheelRest
      if (Math.abs(deltaY) < leastTurn) return
      turnedAt = timeStamp
      if (!isGlide) turn(deltaY > 0 ? 1 : -1)
    },
  }
}
