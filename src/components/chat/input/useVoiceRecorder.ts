import { onScopeDispose, ref } from 'vue'
import { feedback } from '@/services/feedback/feedback'
import type { SoundMessageBody } from '@/services/im/bodies'
import { handlePermissionFailure } from '@/services/permissions/failures'
import { requestMicrophonePermission } from '@/services/permissions/requests'
import { newestOnly } from '@/services/sessionGeneration'
import { startRecording, type Recording } from '@/shell/media/recorder'
import { vibrateShortly } from '@/shell/vibrate'

/** Seconds. */
export const longestSound = 60
const shortestSound = 1
/** Milliseconds; a shorter press is a tap, after which the recording goes on by itself. */
const longestTap = 300
const pace = 100
const shownLevels = 24

/** Records a voice while a button is held, or from one tap to the next. It is sent as a file of this phone. */
export function useVoiceRecorder(send: (sound: SoundMessageBody) => void) {
  const state = ref<'idle' | 'starting' | 'recording'>('idle')
  const isHeld = ref(false)
  const seconds = ref(0)
  /** How loud it was lately, the newest last. */
  const levels = ref<number[]>([])
  const begin = newestOnly()
  let recording: Recording | undefined
  let pressedAt = 0
  let startedAt = 0
  let timer: ReturnType<typeof setInterval> | undefined

  async function start(): Promise<void> {
    const isNewest = begin()
    state.value = 'starting'
    seconds.value = 0
    levels.value = []
    try {
      await requestMicrophonePermission()
      const opened = await startRecording()
      // The member has let go, or left, while the phone still asked or prepared.
      if (!isNewest()) return opened.cancel()
      recording = opened
    } catch (error) {
      if (isNewest()) cancel()
      return explain(error)
    }
    state.value = 'recording'
    startedAt = Date.now()
    vibrateShortly()
    timer = setInterval(follow, pace)
  }

  function follow(): void {
    seconds.value = Math.min(longestSound, (Date.now() - startedAt) / 1000)
    levels.value = [...levels.value, recording!.level()].slice(-shownLevels)
    if (seconds.value === longestSound) void finish()
  }

  function cancel(): void {
    begin()
    clearInterval(timer)
    recording?.cancel()
    recording = undefined
    isHeld.value = false
    state.value = 'idle'
  }

  async function finish(): Promise<void> {
    const ended = recording
    if (!ended) return cancel()
    if (seconds.value < shortestSound) {
      cancel()
      return feedback.toast('说话时间太短')
    }
    clearInterval(timer)
    recording = undefined
    isHeld.value = false
    state.value = 'idle'
    const time = Math.round(seconds.value)
    send({ url: await ended.stop(), time })
  }

  function press(): void {
    if (state.value !== 'idle') return
    isHeld.value = true
    pressedAt = Date.now()
    void start()
  }

  /** The end of a press, or a second tap. */
  function release(isAway = false): void {
    if (state.value !== 'starting' && state.value !== 'recording') return
    const wasTap = isHeld.value && Date.now() - pressedAt < longestTap
    isHeld.value = false
    if (isAway) cancel()
    else if (!wasTap) void finish()
  }

  onScopeDispose(cancel)

  return { state, isHeld, seconds, levels, press, release, cancel }
}

function explain(error: unknown): void {
  // Requests explain a refusal themselves.
  const isExplained = error instanceof Error && error.message === 'reject'
  if (!isExplained && !handlePermissionFailure(error, 'microphone')) feedback.failure(error, '录音失败，请重试')
}
