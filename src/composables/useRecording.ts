import { computed, onScopeDispose, ref, watch } from 'vue'
import { feedback } from '@/services/feedback/feedback'
import { newestOnly } from '@/services/newestOnly'
import { requestMicrophonePermission } from '@/services/permissions/requests'
import { twoDigits } from '@/services/values/dates'
import { startRecording, type Recording } from '@/shell/media/recorder'
import { onHide } from '@/shell/pages/page'
import { vibrateShortly } from '@/shell/vibrate'
import { store } from '@/store'

/** Seconds. */
const longestSound = 60
const shortestSound = 1
/** Milliseconds. */
const pace = 100
const shownLevels = 24

interface Options {
  /** Gets each recording that was finished, by the member or by its length, and its seconds. */
  finished: (recording: Recording, seconds: number) => unknown
  /** What members read who have hardly said a word. */
  tooShort: string
  /** The microphone is refused or can't be used. */
  failed: (error: unknown) => void
}

/** Records a voice, once the member has allowed it. */
export function useRecording({ finished, tooShort, failed }: Options) {
  const state = ref<'idle' | 'starting' | 'recording'>('idle')
  /** The finger has slid away, which throws the recording away however it ends. */
  const isAway = ref(false)
  const seconds = ref(0)
  /** How loud it was lately, the newest last. */
  const levels = ref<number[]>([])
  const clock = computed(() => {
    const rest = Math.ceil(longestSound - seconds.value)
    return rest <= 10 ? `还可以说 ${rest} 秒` : `0:${twoDigits(seconds.value)}`
  })
  const begin = newestOnly()
  let isGone = false
  let recording: Recording | undefined
  let startedAt = 0
  let timer: ReturnType<typeof setInterval> | undefined

  async function start(): Promise<void> {
    const isNewest = begin()
    state.value = 'starting'
    isAway.value = false
    seconds.value = 0
    levels.value = []
    try {
      await requestMicrophonePermission()
      // The member has let go, or left, while the phone still asked or prepared.
      if (!isNewest()) return
      const opened = await startRecording()
      if (!isNewest()) return opened.cancel()
      recording = opened
    } catch (error) {
      if (isNewest()) cancel()
      // A member who has let go, to answer the phone's question, still hears of it.
      return isGone ? undefined : failed(error)
    }
    state.value = 'recording'
    startedAt = performance.now()
    vibrateShortly()
    timer = setInterval(follow, pace)
  }

  function follow(): void {
    seconds.value = Math.min(longestSound, (performance.now() - startedAt) / 1000)
    levels.value = [...levels.value, recording!.level()].slice(-shownLevels)
    if (seconds.value === longestSound) finish()
  }

  function end(): Recording | undefined {
    begin()
    clearInterval(timer)
    state.value = 'idle'
    const ended = recording
    recording = undefined
    return ended
  }

  function cancel(): void {
    end()?.cancel()
  }

  function finish(): void {
    if (isAway.value) return cancel()
    const isTooShort = seconds.value < shortestSound
    const ended = end()
    if (!ended) return
    if (!isTooShort) return void finished(ended, Math.round(seconds.value))
    ended.cancel()
    feedback.toast(tooShort)
  }

  onScopeDispose(() => {
    isGone = true
    cancel()
  })

  return { state, isAway, clock, levels, start, finish, cancel }
}

/** Nobody is recorded, let alone heard, without seeing it. */
export function stopUnseen(cancel: () => void): void {
  onHide(cancel)
  watch(() => store.state.app.backgrounded, cancel)
}
