import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { serverWith } from '@/services/request/testing'
import { ShellError } from '@/shell/errors'
import { sendRequest } from '@/shell/http'
import { store } from '@/store'
import { waitForTranscode } from './transcode'

vi.mock('@/shell/http')

const statusPath = '/upload/video/mts/job/status'

function serve(job: object | null, state: () => unknown): void {
  const answers = { '/upload/video/mts': () => ({ data: job }), [statusPath]: () => ({ data: state() }) }
  vi.mocked(sendRequest).mockImplementation(serverWith(answers))
}

async function outcome(longest = 300_000): Promise<unknown> {
  const done = waitForTranscode('https://media.example/files/a.mp4').then(
    () => 'done',
    (error) => error,
  )
  await vi.advanceTimersByTimeAsync(longest)
  return done
}

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

it('asks every two seconds until the video is ready', async () => {
  const states = ['Submitted', 'Transcoding', 'TranscodeSuccess', 'never asked']
  serve({ jobId: 'j' }, () => ({ state: states.shift() }))
  expect(await outcome()).toBe('done')
  expect(states).toEqual(['never asked'])
  expect(vi.mocked(sendRequest).mock.calls[0]![0].data).toEqual({ file_path: 'files/a.mp4' })
})

it('outlasts lost answers and a phone that sleeps', async () => {
  const states = ['Transcoding', undefined, 'Transcoding', 'TranscodeSuccess']
  serve({ jobId: 'j' }, () => {
    const state = states.shift()
    if (!state) throw new ShellError('request:fail')
    vi.setSystemTime(Date.now() + 400_000)
    return { state }
  })
  expect(await outcome()).toBe('done')
})

it.each([9, 11])('lets the job go on without a network for ten minutes; this one is gone for %i', async (minutes) => {
  let hasFailed = false
  serve({ jobId: 'j' }, () => {
    if (store.state.app.networkType === 'none') throw new ShellError('request:fail')
    if (hasFailed) return { state: 'TranscodeSuccess' }
    hasFailed = true
    store.commit('app/SET_NETWORK_TYPE', 'none')
    setTimeout(() => store.commit('app/SET_NETWORK_TYPE', 'wifi'), minutes * 60_000)
    throw new ShellError('request:fail')
  })
  expect(await outcome(12 * 60_000)).toEqual(minutes < 10 ? 'done' : expect.any(Error))
})

it.each([
  ['no job', {}, {}, '视频处理任务创建失败，请重试', 'transcode.create'],
  ['a failed job', { jobId: 'j' }, { state: 'JobFAILED', ErrorMessage: '格式不支持' }, '格式不支持', 'transcode.status'],
  ['a cancelled job', { jobId: 'j' }, { state: 'Cancelled' }, '视频处理失败，请重试', 'transcode.status'],
  ['a job without a state', { jobId: 'j' }, null, '视频处理状态异常，请重试', 'transcode.status'],
  ['a job that takes too long', { jobId: 'j' }, { state: 'Transcoding' }, '视频处理超时，请稍后重试', 'transcode.status'],
])('fails for %s', async (_name, job, state, message, stage) => {
  serve(job, () => state)
  expect(await outcome()).toMatchObject({ message, uploadDiagnostic: { stage } })
})
