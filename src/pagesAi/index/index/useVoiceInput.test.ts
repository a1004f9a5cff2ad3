import { effectScope, ref } from 'vue'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import type { AiBotClient } from '@/services/ai/cozeClient'
import { feedback } from '@/services/feedback/feedback'
import { requestMicrophonePermission } from '@/services/permissions/requests'
import { ShellError } from '@/shell/errors'
import { convertToMp3 } from '@/shell/media/mp3'
import { startRecording } from '@/shell/media/recorder'
import { useVoiceInput } from './useVoiceInput'
import type { Conversation } from './useConversation'

vi.mock('@/services/permissions/requests')
vi.mock('@/shell/media/mp3')
vi.mock('@/shell/media/recorder')
vi.mock('@/shell/pages/page')

const second = 1000
let scope: ReturnType<typeof effectScope>
let voice: ReturnType<typeof useVoiceInput>
let toasts: string[]
const isWatched = vi.fn()
const transcribe = vi.fn()
const cancel = vi.fn()
const chat = { canAsk: ref(true), input: ref(''), isListening: ref(false), send: vi.fn() }

beforeEach(() => {
  vi.useFakeTimers()
  vi.resetAllMocks()
  isWatched.mockReturnValue(true)
  transcribe.mockResolvedValue(' 你好 ')
  vi.mocked(startRecording).mockResolvedValue({ level: () => 0, cancel, stop: async () => 'blob:webm' })
  vi.mocked(convertToMp3).mockResolvedValue('blob:mp3')
  toasts = []
  vi.spyOn(feedback, 'toast').mockImplementation((text) => void toasts.push(text))
  chat.input.value = ''
  chat.canAsk.value = true
  scope = effectScope()
  const client = { transcribe } as unknown as AiBotClient
  voice = scope.run(() => useVoiceInput({ client, chat: chat as unknown as Conversation, isWatched }))!
  voice.isChosen.value = true
})
afterEach(() => {
  scope.stop()
  vi.useRealTimers()
})

async function hold(time = 2 * second): Promise<void> {
  voice.press()
  await vi.advanceTimersByTimeAsync(time)
  voice.release()
  await vi.advanceTimersByTimeAsync(0)
}

it.each([2, 90])('asks what was said within %i seconds', async (seconds) => {
  await hold(seconds * second)
  expect(transcribe.mock.calls).toEqual([['blob:mp3']])
  expect([chat.input.value, voice.isChosen.value]).toEqual(['你好', false])
  expect(chat.send).toHaveBeenCalledOnce()
})

it('leaves it in the input when nobody looks any more', async () => {
  isWatched.mockReturnValue(false)
  await hold()
  expect(chat.input.value).toBe('你好')
  expect(chat.send).not.toHaveBeenCalled()
})

it('is busy while the recording ends and is written down, and then starts anew', async () => {
  let answer = (_text: string) => {}
  transcribe.mockReturnValue(new Promise((resolve) => (answer = resolve)))
  await hold()
  expect(chat.isListening.value).toBe(true)
  answer('')
  await vi.advanceTimersByTimeAsync(0)
  expect(chat.isListening.value).toBe(false)
})

it.each<[string, () => unknown, string[]]>([
  ['hardly a word', () => hold(second / 2), ['录音时间太短']],
  ['silence', () => (transcribe.mockResolvedValue(' '), hold()), ['未识别到有效语音']],
  ['what nobody understands', () => (transcribe.mockRejectedValue(new Error('听不清')), hold()), ['听不清']],
  ['trouble without words', () => (transcribe.mockRejectedValue(new Error('x')), hold()), ['语音识别失败（2秒）']],
  ['a refused microphone', () => (vi.mocked(requestMicrophonePermission).mockRejectedValue(new Error('reject')), hold()), ['请授予麦克风权限后重试']],
  ['a phone that records nothing', () => (vi.mocked(startRecording).mockRejectedValue(new ShellError('startRecord:fail not supported')), hold()), ['当前平台暂不支持录音']],
  ['a broken microphone', () => (vi.mocked(startRecording).mockRejectedValue(new ShellError('fail')), hold()), ['录音失败，请检查麦克风权限']],
  ['a recording that is thrown away', () => (voice.press(), vi.advanceTimersByTimeAsync(2 * second).then(voice.cancel)), []],
  ['a conversation that is busy', () => ((chat.canAsk.value = false), hold()), []],
])('of %s asks nothing', async (_, speak, expected) => {
  await speak()
  expect(toasts).toEqual(expected)
  expect(chat.send).not.toHaveBeenCalled()
  expect([chat.input.value, voice.isChosen.value, voice.state.value]).toEqual(['', true, 'idle'])
})

it('says nothing of a microphone that is refused once the page is closed', async () => {
  let refuse = (_reason: Error) => {}
  vi.mocked(requestMicrophonePermission).mockReturnValue(new Promise((_, reject) => (refuse = reject)))
  voice.press()
  scope.stop()
  refuse(new Error('reject'))
  await vi.advanceTimersByTimeAsync(0)
  expect(toasts).toEqual([])
})
