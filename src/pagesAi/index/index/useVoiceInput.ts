import { onScopeDispose, ref } from 'vue'
import { stopUnseen, useRecording } from '@/composables/useRecording'
import type { AiBotClient } from '@/services/ai/cozeClient'
import { feedback } from '@/services/feedback/feedback'
import { machineText } from '@/services/permissions/failures'
import { convertToMp3 } from '@/shell/media/mp3'
import type { Recording } from '@/shell/media/recorder'
import type { Conversation } from './useConversation'

/** What the bot platform listens to, in kilobits a second. */
const bitrate = 192

interface Options {
  client: AiBotClient
  chat: Conversation
  /** What was said while nobody looks waits in the input. */
  isWatched: () => boolean
}

/** Lets the member ask by voice. */
export function useVoiceInput({ client, chat, isWatched }: Options) {
  /** The member wants to speak, not to write. */
  const isChosen = ref(false)
  const { state, isAway, clock, levels, start, finish, cancel } = useRecording({ finished: ask, tooShort: '录音时间太短', failed: explain })
  let isGone = false
  onScopeDispose(() => (isGone = true))
  stopUnseen(cancel)

  function press(): void {
    if (chat.canAsk.value && state.value === 'idle') void start()
  }

  async function ask(recording: Recording, seconds: number): Promise<void> {
    chat.isListening.value = true
    try {
      const text = await client.transcribe(await convertToMp3(await recording.stop(), bitrate))
      if (isGone) return
      if (!text.trim()) throw new Error('未识别到有效语音')
      chat.input.value = text.trim()
      isChosen.value = false
    } catch (error) {
      if (!isGone) feedback.failure(error, `语音识别失败（${seconds}秒）`)
      return
    } finally {
      chat.isListening.value = false
    }
    if (isWatched()) await chat.send()
  }

  const { isListening, canAsk } = chat
  return { isChosen, isListening, canAsk, state, isAway, clock, levels, press, release: finish, cancel }
}
export type VoiceInput = ReturnType<typeof useVoiceInput>

function explain(error: unknown): void {
  const text = machineText(error)
  if (text.includes('not supported')) return feedback.toast('当前平台暂不支持录音')
  const isRefused = /^reject$|permission/.test(text)
  if (isRefused) feedback.toast('请授予麦克风权限后重试')
  else feedback.failure(error, '录音失败，请检查麦克风权限')
}
