/*
 * Presses and releases the voice button under fake timers, with the microphone replaced, and looks
 * at what is sent. Each recording must end in one of two ways: sent with its whole seconds, or
 * cancelled. Either way the state goes back to idle and no timer stays behind.
 */
import { effectScope } from 'vue'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { feedback } from '@/services/feedback/feedback'
import { handlePermissionFailure } from '@/services/permissions/failures'
import { startRecording } from '@/shell/media/recorder'
import { useVoiceRecorder } from './useVoiceRecorder'

vi.mock('@/services/permissions/failures')
vi.mock('@/services/permissions/requests')
vi.mock('@/shell/media/recorder')

const send = vi.fn()
const closed = vi.fn()
/**
 * The same function stands for closing the microphone in each test; a voice that is sent goes
 * through stop instead.
 */
const recording = { level: () => 0.5, cancel: closed, stop: async () => 'blob:voice' }
let scope = effectScope()
let voice: ReturnType<typeof useVoiceRecorder>
let toasts: string[]

beforeEach(() => {
  vi.useFakeTimers()
  // Takes the behaviour of the mocks away along with their calls, so startRecording is given its
  // recording again below.
  vi.resetAllMocks()
  toasts = []
  vi.spyOn(feedback, 'toast').mockImplementation((text) => void toasts.push(text))
  vi.mocked(startRecording).mockResolvedValue(recording)
  scope = effectScope()
  voice = scope.run(() => useVoiceRecorder(send))!
})
afterEach(() => {
  scope.stop()
  vi.useRealTimers()
})

const wait = (time: number) => vi.advanceTimersByTimeAsync(time)

/**
 * Sets isAway just before the release, as when the finger slides off at the end. The last wait
 * lets the promises of finishing run.
 */
async function hold(time: number, isAway = false): Promise<void> {
  voice.press()
  await wait(time)
  voice.isAway.value = isAway
  voice.release()
  await wait(0)
}

const second = 1000

/** The phone's clock ran an hour fast, and is put right. */
const putClockBack = () => vi.setSystemTime(Date.now() - 3_600_000)

// A press of 100 milliseconds is a tap, so recording goes on until the second one: 100 + 5000 +
// 100 is sent as 5 seconds. 600 is too long for a tap and too short for a voice. In the row with
// the clock, the second press is ignored because a recording already runs. No time means that
// nothing may be sent.
it.each([
  ['held', () => hold(3 * second), 3],
  ['begun and ended by a tap', async () => (await hold(100), await wait(5 * second), await hold(100)), 5],
  ["held while the phone's clock is put back", async () => (voice.press(), await wait(0), putClockBack(), await hold(3 * second)), 3],
  ['held for longer than it may last', () => hold(90 * second), 60],
  ['held for too long, away from the button', () => (voice.press(), (voice.isAway.value = true), wait(90 * second)), undefined],
  ['held, then slid away from', () => hold(3 * second, true), undefined],
  ['held for a moment', () => hold(600), undefined],
  ['begun by a tap, then thrown away', async () => (await hold(100), await wait(second), voice.cancel()), undefined],
])('when %s', async (_, record, time) => {
  await record()
  expect(send.mock.calls).toEqual(time ? [[{ url: 'blob:voice', time }]] : [])
  expect(closed).toHaveBeenCalledTimes(time ? 0 : 1)
  expect(voice.state.value).toBe('idle')
  // A timer left over would go on working on a recording that has ended.
  expect(vi.getTimerCount()).toBe(0)
})

// The microphone opens after five seconds, three after the release. By then nobody wants it, so it
// has to be closed as soon as it comes.
it('closes a microphone that opens after the member let go', async () => {
  vi.mocked(startRecording).mockImplementation(
    () => new Promise((resolve) => setTimeout(() => resolve(recording), 5 * second)),
  )
  await hold(2 * second)
  await wait(10 * second)
  expect(closed).toHaveBeenCalledOnce()
  expect(voice.state.value).toBe('idle')
})

// When handlePermissionFailure answers true, the guide has already spoken and no toast may follow.
// Otherwise the words of the error itself are shown, not the general text.
it.each([
  ['a refused microphone, by its guide', true, []],
  ['any other trouble, in words', false, ['麦克风暂时无法使用']],
])('explains %s', async (_, isRefused, expected) => {
  vi.mocked(startRecording).mockRejectedValue(new Error('麦克风暂时无法使用'))
  vi.mocked(handlePermissionFailure).mockReturnValue(isRefused)
  await hold(second)
  expect([toasts, voice.state.value]).toEqual([expected, 'idle'])
})
