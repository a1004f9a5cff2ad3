import { ref, watch } from 'vue'
import { useRecording } from '@/composables/useRecording'
import { feedback } from '@/services/feedback/feedback'
import type { SoundMessageBody } from '@/services/im/bodies'
import { handlePermissionFailure } from '@/services/permissions/failures'

/** Milliseconds; a shorter press is a tap, after which the recording goes on by itself. */
const longestTap = 300

/** Records a voice while a button is held, or from one tap to the next. It is sent as a file of this phone. */
export function useVoiceRecorder(send: (sound: SoundMessageBody) => void) {
  const isHeld = ref(false)
  let pressedAt = 0
  const { state, isAway, clock, levels, start, finish, cancel } = useRecording({
    finished: async (recording, time) => send({ url: await recording.stop(), time }),
    tooShort: '说话时间太短',
    failed: explain,
  })
  watch(state, (now) => now === 'idle' && (isHeld.value = false), { flush: 'sync' })

  function press(): void {
    if (state.value !== 'idle') return
    isHeld.value = true
    pressedAt = performance.now()
    void start()
  }

  /** The end of a press, or a second tap. */
  function release(): void {
    if (state.value === 'idle') return
    const wasTap = isHeld.value && performance.now() - pressedAt < longestTap
    isHeld.value = false
    if (isAway.value || !wasTap) finish()
  }

  return { state, isHeld, isAway, clock, levels, press, release, cancel }
}

function explain(error: unknown): void {
  // Requests explain a refusal themselves.
  const isExplained = error instanceof Error && error.message === 'reject'
  if (!isExplained && !handlePermissionFailure(error, 'microphone')) feedback.failure(error, '录音失败，请重试')
}
