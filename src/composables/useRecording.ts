import { onScopeDispose, ref } from 'vue'
import { feedback } from '@/services/feedback/feedback'
import { requestMicrophonePermission } from '@/services/permissions/requests'
import { newestOnly } from '@/services/sessionGeneration'
import { startRecording, type Recording } from '@/shell/media/recorder'
import { vibrateShortly } from '@/shell/vibrate'

/** Seconds. */
export const longestSound = 60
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
  const seconds = ref(0)
  /** How loud it was lately, the newest last. */
  const levels = ref<number[]>([])
  const begin = newestOnly()
  let recording: Recording | undefined
  let startedAt = 0
  let timer: ReturnType<typeof setInterval> | undefined

  async function start(): Promise<void> {
    const isNewest = begin()
    state.value = 'starting'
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
      return failed(error)
    }
    state.value = 'recording'
    startedAt = Date.now()
    vibrateShortly()
    timer = setInterval(follow, pace)
  }

  function follow(): void {
    seconds.value = Math.min(longestSound, (Date.now() - startedAt) / 1000)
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
    const isTooShort = seconds.value < shortestSound
    const ended = end()
    if (!ended) return
    if (!isTooShort) return void finished(ended, Math.round(seconds.value))
    ended.cancel()
    feedback.toast(tooShort)
  }

  onScopeDispose(cancel)

  return { state, seconds, levels, start, finish, cancel }
}
