/*
 * Runs multipartUploadVideo against a fake of sendRequest that plays both the app server and the
 * storage, with fake timers so that waits of minutes pass at once. A test steers the outcome
 * through answerPart, which may throw for a part, and through setNetwork, and then looks at the
 * calls in sent or at how the upload ended. The hooks reset this shared state between tests.
 */
import { flushPromises } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { serverWith } from '@/services/request/testing'
import { ShellError } from '@/shell/errors'
import { sendRequest, type HttpRequest } from '@/shell/http'
import { store } from '@/store'
import { multipartUploadVideo, type MultipartUpload } from './multipart'

vi.mock('@/shell/http')
// One byte will do for any range, since the length is checked inside the function replaced here.
vi.mock('./fileChunk', () => ({ readFileChunk: async () => new Uint8Array(1) }))

const minute = 60_000
const megabyte = 1024 * 1024
const leave = { AccessKeyId: 'i', AccessKeySecret: 's', SecurityToken: 't' }
const app = serverWith({
  '/upload/oss/config': () => ({ data: { bucket: 'b', endPoint: 'oss-cn-guangzhou.storage.example' } }),
  '/upload/sts': () => ({ data: leave }),
})

/** What the storage was asked for, such as "PUT 2". */
let sent: string[]
let answerPart = (_part: number) => {}
const setNetwork = (type: string) => store.commit('app/SET_NETWORK_TYPE', type)

beforeEach(() => {
  vi.useFakeTimers()
  setNetwork('wifi')
  sent = []
  vi.mocked(sendRequest).mockImplementation(async (request: HttpRequest) => {
    const { url, method = '' } = request
    // Fails before anything is recorded, so calls tried without a network don't show up in sent.
    if (store.state.app.networkType === 'none') throw new ShellError('request:fail')
    if (!url.includes('storage.example')) return app(request)
    const part = Number(/partNumber=(\d+)/.exec(url)?.[1])
    // A call without a part number gives NaN and is noted by its method alone. It is noted before
    // answerPart can throw, so failed attempts count too.
    sent.push(part ? `${method} ${part}` : method)
    if (part) answerPart(part)
    // One body serves both POSTs: the start takes the UploadId from it, the completion names the
    // other element as its result.
    const data = method === 'POST' ? '<UploadId>1</UploadId><CompleteMultipartUploadResult/>' : ''
    return { statusCode: 200, headers: { etag: 'e' }, data }
  })
})
afterEach(() => {
  vi.useRealTimers()
  answerPart = () => {}
})

/**
 * 20 MB in parts of 4 MB make five parts for three workers.
 */
const upload = (options: Partial<MultipartUpload> = {}) =>
  multipartUploadVideo({ filePath: 'blob:v', fileSize: 20 * megabyte, objectKey: 'v.mp4', ...options })

/** The network is gone once the second part has left. */
function loseNetwork(): void {
  answerPart = (part) => {
    if (part !== 2) return
    answerPart = () => {}
    setNetwork('none')
    throw new ShellError('request:fail')
  }
}

it('stops between two parts of a video that nobody publishes any more, and has the storage forget them', async () => {
  const stop = new AbortController()
  // The first report is 0 and doesn't abort. The first finished part does, when the three workers
  // have sent one part each, so parts 4 and 5 never leave.
  const stopped = upload({ onProgress: (uploaded) => uploaded && stop.abort(), signal: stop.signal })
  await expect(stopped).rejects.toThrow('视频分片上传已中止')
  expect(sent).toEqual(['POST', 'PUT 1', 'PUT 2', 'PUT 3', 'DELETE'])
})

it('goes on with the missing parts once the network is back', async () => {
  loseNetwork()
  const uploading = upload()
  await vi.advanceTimersByTimeAsync(9 * minute)
  setNetwork('4g')
  expect(await uploading).toMatch(/v\.mp4$/)
  expect(sent.filter((call) => call === 'PUT 1')).toHaveLength(1)
  expect(new Set(sent)).toEqual(new Set(['POST', 'PUT 1', 'PUT 2', 'PUT 3', 'PUT 4', 'PUT 5']))
})

it.each<[string, (stop: AbortController) => unknown]>([
  ['ten minutes', () => vi.advanceTimersByTimeAsync(10 * minute)],
  ['its member', (stop) => stop.abort()],
])('waits for a network no longer than %s', async (_, end) => {
  loseNetwork()
  const stop = new AbortController()
  const ended = vi.fn()
  upload({ signal: stop.signal }).catch(ended)
  // Nine minutes lie within the limit of ten; the further ten of the first case go past it.
  await vi.advanceTimersByTimeAsync(9 * minute)
  expect(ended).not.toHaveBeenCalled()
  await end(stop)
  await flushPromises()
  expect(ended).toHaveBeenCalledOnce()
})

it('makes three attempts at a part that gets no answer although there is a network', async () => {
  answerPart = (part) => {
    if (part === 2) throw new ShellError('request:fail')
  }
  // The expectation is attached before the clock moves, or the rejection would find no handler.
  const failure = expect(upload()).rejects.toThrow('request:fail')
  await vi.advanceTimersByTimeAsync(minute)
  await failure
  expect(sent.filter((call) => call === 'PUT 2')).toHaveLength(3)
})
