// @vitest-environment node
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { buildUploadDiagnostic } from '@/services/upload/diagnostics'
import { requestClient } from '@/services/request/client'
import { signRequest } from '@/services/request/headers'
import { uploadFeedbackFile, uploadPostImage } from '@/services/upload/storageUpload'
import { multipartUploadVideo } from '@/services/upload/multipart'
import { uploadVideo, type VideoUploadOptions } from '@/services/upload/video'
import { settings } from '@/settings'
import { readFile, registerFile } from '@/shell/files'
import { uploadFile } from '@/shell/upload'
import { createBackend } from '../index'
import { ObjectStorage } from '../storage/objects'

/** The app's own uploads against the backend: each side proves the other's signatures. */

vi.mock('@/shell/upload')
vi.mock('@/services/waiting', () => ({ isOnline: () => true, whenOffline: async () => {} }))

const now = new Date(2026, 2, 2, 13, 5, 9).getTime()
const megabyte = 1024 * 1024
/**
 * Mirrors the size of the app's own parts, so that tests can ask for a given number of them: 10 MB
 * and one byte make two full parts and a shorter third.
 */
const partSize = 4 * megabyte

type Fetch = (url: string, init?: RequestInit) => Promise<Response>
/**
 * Tests replace this to disturb the connection. The stubbed `fetch` reads it anew at each call, so
 * a replacement works even though the stub was installed earlier.
 */
let toBackend: Fetch
/** Calls that have reached the backend, such as "PUT partNumber=2". */
let calls: string[]

beforeEach(async () => {
  // Only the date and timeouts are faked. Other ways of scheduling stay real, so work that does
  // not wait on a timeout goes on by itself.
  vi.useFakeTimers({ now, toFake: ['Date', 'setTimeout', 'clearTimeout'] })
  const { app } = createBackend({
    now: Date.now,
    seed: 1,
    settings: {
      signingKey: settings.signingKey,
      storageDomain: settings.storageDomain,
      storageBucket: 'media',
      storageRegion: 'oss-cn-guangzhou',
    },
  })
  calls = []
  vi.stubGlobal('navigator', { userAgent: '' })
  toBackend = async (url, init) => app.request(url, init)
  vi.stubGlobal('fetch', (url: string, init: RequestInit) => {
    calls.push(`${init.method} ${url.replace(/^[^?]*\?|&?uploadId=.*|^.*\/front/g, '')}`)
    return toBackend(url, init)
  })
  // Stands in for the upload of the shell and sends a real form to the backend. It goes around the
  // stubbed `fetch`, so these uploads do not appear in `calls`.
  vi.mocked(uploadFile).mockImplementation(async ({ url, filePath, formData, onProgress }) => {
    const form = new FormData()
    for (const [name, value] of Object.entries(formData ?? {})) form.append(name, value)
    form.append('file', await readFile(filePath))
    onProgress?.(100)
    const address = url.replace('https://', '/storage/') + '/'
    const answer = await toBackend(address, { method: 'POST', body: form })
    const headers = Object.fromEntries(answer.headers)
    return { statusCode: answer.status, data: await answer.text(), headers }
  })

  // The signing has to be in place before the first request, which already opens the session. Its
  // token then goes into the authorization of all later ones.
  requestClient.setSignHandler(signRequest)
  const session = await requestClient.post('/local/session', { member: '1' })
  const { access_token } = session.data as { access_token: string }
  requestClient.setAuthorizationHandler(() => `Bearer ${access_token}`)
  // Forgets the call that opened the session, so tests see only their own.
  calls = []
})
afterEach(() => {
  vi.useRealTimers()
  // The request client is shared by the tests, so the token of this session must not stay behind
  // in it.
  requestClient.setAuthorizationHandler(() => '')
})

/** A file whose every byte tells where it stands. */
function fileOf(size: number, name: string, type: string): File {
  const contents = new Uint8Array(size)
  // Every thousandth byte is set and the others stay zero. A byte holds at most 255, so the
  // pattern starts again after 256,000 bytes. A part of 4 MB is no multiple of that, so parts put
  // together in the wrong order would not equal the original.
  for (let index = 0; index < size; index += 1000) contents[index] = index / 1000
  return new File([contents], name, { type })
}

/**
 * Reads the file back through the public address and compares every byte. It asks `toBackend`
 * directly, so it adds nothing to `calls`.
 */
async function expectStored(url: string, file: File): Promise<void> {
  const answer = await toBackend(url.replace('https://', '/storage/'))
  const [kept, sent] = await Promise.all([answer.arrayBuffer(), file.arrayBuffer()])
  expect(Buffer.from(kept).equals(Buffer.from(sent))).toBe(true)
}

/**
 * The ending is in capitals on purpose: a test below expects it in small letters in the address.
 */
function pickedVideo(size: number) {
  const file = fileOf(size, 'IMG_01.MOV', 'video/quicktime')
  return { file, video: { url: registerFile(file), fileName: file.name, mimeType: file.type } }
}

/** Uploads, and lets the time pass that the server needs to make the video playable. */
function send(video: { url: string }, options: VideoUploadOptions = {}): Promise<string> {
  let isOver = false
  async function passTime() {
    // The clock is faked, so waiting for the job would last forever unless somebody moves it. This
    // goes on second by second until the upload has ended, well or badly.
    while (!isOver) await vi.advanceTimersByTimeAsync(1000)
  }
  return uploadVideo(video, 1, {
    ...options,
    onStage(stage) {
      options.onStage?.(stage)
      // Time starts to pass only at this stage. During the upload it stands still, unless a test
      // moves it itself. The loop is not awaited, as it ends only after the upload does.
      if (stage === 'processing') void passTime()
    },
  }).finally(() => (isOver = true))
}

function sendPicture(): Promise<string> {
  return uploadPostImage(registerFile(fileOf(9, 'a.png', 'image/png')), 1)
}

// The clock stands at 13:05:09 and the address has `010509`, so the hour is written on a
// twelve-hour clock. After it come the member's number 1 and 32 hexadecimal digits.
it('stores a picture under a signed policy', async () => {
  const picture = fileOf(5000, 'a.png', 'image/png')
  const url = await uploadPostImage(registerFile(picture), 1)
  expect(url).toMatch(
    /^https:\/\/media\.oss-cn-guangzhou\.storage\.example\/files\/client\/dynamic\/20260302010509_1_[\da-f]{32}\.png$/,
  )
  await expectStored(url, picture)
})

// The clock stands still and the three go out together, so the time in their names cannot tell
// them apart.
it('never gives two files of one name and second the same address', async () => {
  const names = ['same.png', 'same.png', 'same.small.png']
  const urls = names.map((fileName) => {
    return uploadFeedbackFile(registerFile(fileOf(9, 'a.png', 'image/png')), 1, fileName)
  })
  expect(new Set(await Promise.all(urls)).size).toBe(3)
})

describe('a video', () => {
  it.each([
    ['up to 10 MB goes in one piece', 10 * megabyte, []],
    ['above that goes in parts', 10 * megabyte + 1, [1, 2, 3].map((part) => `PUT partNumber=${part}`)],
  ])('%s', async (_name, size, parts) => {
    const { file, video } = pickedVideo(size)
    const progress: number[] = []
    const stages: string[] = []
    const url = await send(video, {
      onProgress: (percent) => progress.push(percent),
      onStage: (stage) => stages.push(stage),
    })
    // Small videos go by form and leave no PUT behind. The calls are sorted because parts may be
    // sent side by side, in no fixed order.
    expect(calls.filter((call) => call.startsWith('PUT')).toSorted()).toEqual(parts)
    await expectStored(url, file)
    expect(url).toMatch(/\.mov$/)
    expect(stages).toEqual(['uploading', 'processing'])
    // Equal to its own sorted copy, so the progress never falls. It begins at 0 and the last
    // report is 99, even when all has gone well.
    expect(progress).toEqual(progress.toSorted((a, b) => a - b))
    expect([progress[0], progress.at(-1)]).toEqual([0, 99])
  })

  it('gets three attempts for each part', async () => {
    let failures = 2
    const pass = toBackend
    toBackend = async (url, init) => {
      // The counter goes down only for part 2, since `&&` stops before it for other calls. It is
      // compared as 2, then 1, then 0, so two attempts fail and the third gets through.
      const fails = url.includes('partNumber=2') && failures-- > 0
      return fails ? new Response('', { status: 503 }) : pass(url, init)
    }
    const { file, video } = pickedVideo(3 * partSize)
    await expectStored(await send(video), file)
    expect(calls.filter((call) => call === 'PUT partNumber=2')).toHaveLength(3)
  })

  it('is given up when a part fails for good: the other workers stop and the storage forgets it', async () => {
    const pass = toBackend
    let aborted = 0
    toBackend = async (url, init) => {
      // Starting the upload and giving it up still reach the storage; only the parts are
      // disturbed.
      if (!url.includes('partNumber')) return pass(url, init)
      if (url.includes('partNumber=2')) {
        const refusal = '<Error><Code>Busy</Code><Message>稍后再来</Message></Error>'
        return new Response(refusal, { status: 503, headers: { 'x-oss-request-id': 'r1' } })
      }
      // The other parts neither succeed nor fail by themselves. They end only when their signal is
      // aborted, so the counter shows how many were stopped.
      return new Promise((_, reject) => {
        init!.signal!.addEventListener('abort', () => reject(new Error(`stopped ${++aborted}`)))
      })
    }
    const failure = await send(pickedVideo(9 * partSize).video).catch((error) => error)
    expect(failure.message).toBe('稍后再来')
    expect(buildUploadDiagnostic(failure)).toMatchObject({
      source: 'oss',
      stage: 'multipart.part',
      httpStatus: 503,
      cloudCode: 'Busy',
      requestId: 'r1',
      partNumber: 2,
    })
    // Part 2 is tried three times, while two other parts hang after one attempt each: five calls
    // in all. The rest of the nine parts never start. The last call is the DELETE that makes the
    // storage drop the upload.
    expect(aborted).toBe(2)
    expect(calls.filter((call) => call.startsWith('PUT'))).toHaveLength(5)
    expect(calls.at(-1)).toMatch(/^DELETE/)
  })

  it('that cannot be made playable fails with the reason of the job', async () => {
    // The answer has code 200 and carries the failure only in its state, so the app has to read
    // the state of the job and not just whether the request went well.
    await requestClient.post('/local/fail', {
      path: '/upload/video/mts/job',
      code: 200,
      data: { state: 'TranscodeFailed', message: '视频已损坏' },
    })
    const failure = await send(pickedVideo(1000).video).catch((error) => error)
    expect(failure.message).toBe('视频已损坏')
    expect(failure.uploadDiagnostic).toMatchObject({
      source: 'api',
      stage: 'transcode.status',
      jobState: 'TranscodeFailed',
    })
  })
})

// The false answer has status 200 but holds a web page, as a network with a login would send. Each
// case disturbs the call that finishes the upload: the form for the picture, the closing POST for
// the video. Neither may pass as stored.
it.each<[string, (url: string, method?: string) => boolean, () => Promise<string>, string]>([
  ['a picture', (url) => url.endsWith('.example/'), sendPicture, '图片上传失败，请重试'],
  [
    'a large video',
    (url, method) => method === 'POST' && url.includes('?uploadId='),
    () => send(pickedVideo(11 * megabyte).video),
    '视频分片上传失败（200）',
  ],
])('counts %s as stored only when the storage itself says so', async (_, isForeign, upload, text) => {
  const pass = toBackend
  toBackend = async (url, init) =>
    isForeign(url, init?.method) ? new Response('<html>登录 Wi-Fi</html>') : pass(url, init)
  await expect(upload()).rejects.toMatchObject({ message: text, uploadDiagnostic: { source: 'oss' } })
})

/** Lets the storage do its work for the next such call, whose answer never comes. */
function loseAnswer(isMeant: (url: string, method?: string) => boolean, thenAgain = false): void {
  const pass = toBackend
  let isLost = false
  toBackend = async (url, init) => {
    // The call is passed on before anything else is decided, so the storage has done its work even
    // when the answer is thrown away.
    const answer = await pass(url, init)
    if (isLost || !isMeant(url, init?.method)) return answer
    isLost = true
    // Sends the same call a second time and returns that answer, as a browser does that repeats a
    // request by itself. Otherwise the caller sees a failed connection. Only the first call that
    // fits is treated so.
    if (thenAgain) return pass(url, init)
    throw new TypeError('Failed to fetch')
  }
}

// The second form finds its key taken and is refused with 409. The app must see that the file
// there is its own and count it as stored.
it('stores a picture that the browser has sent twice, as the first answer was lost', async () => {
  loseAnswer((url) => url.endsWith('.example/'), true)
  await expectStored(await sendPicture(), fileOf(9, 'a.png', 'image/png'))
})

it('knows a large video as stored when the last answer was lost', async () => {
  loseAnswer((url, method) => method === 'POST' && url.includes('?uploadId='))
  const { file, video } = pickedVideo(11 * megabyte)
  await expectStored(await send(video), file)
  // Part 1 went out only once, so the app recognised the finished file and did not upload it
  // again.
  expect(calls.filter((call) => call === 'PUT partNumber=1')).toHaveLength(1)
})

// The counterpart of the test above: here too the closing call finds no upload, but no file was
// stored, so the app must report a failure.
it('fails for a large video that the storage has forgotten before it was complete', async () => {
  const pass = toBackend
  toBackend = async (url, init) => {
    const isLast = init?.method === 'POST' && url.includes('?uploadId=')
    // The upload vanishes only when the closing call arrives, after all parts have been accepted.
    if (isLast) vi.spyOn(ObjectStorage.prototype, 'upload').mockReturnValue(undefined)
    return pass(url, init)
  }
  await expect(send(pickedVideo(11 * megabyte).video)).rejects.toMatchObject({
    uploadDiagnostic: { stage: 'multipart.complete', cloudCode: 'NoSuchUpload' },
  })
})

it('goes on with new leave once the old one has run out', async () => {
  const { file, video } = pickedVideo(5 * partSize)
  // The first report is 0 and changes nothing; the next one puts the clock two hours ahead, while
  // parts are still to come. Later reports set the same time again, so it moves only once.
  const onProgress = (percent: number) => void (percent && vi.setSystemTime(now + 2 * 3_600_000))
  await expectStored(await send(video, { onProgress }), file)
  // Parts that were stored under the old leave are kept: the first is not sent again.
  expect(calls.filter((call) => call === 'PUT partNumber=1')).toHaveLength(1)
})

// Holding valid leave is not enough to replace a file. The large upload aims at the key of the
// picture and is refused, and the picture is then read back unchanged.
it('keeps every file from those who know its address', async () => {
  const url = await sendPicture()
  const large = registerFile(fileOf(11 * megabyte, 'a.mp4', 'video/mp4'))
  const objectKey = new URL(url).pathname.slice(1)
  await expect(multipartUploadVideo({ filePath: large, fileSize: 11 * megabyte, objectKey })).rejects.toMatchObject({
    uploadDiagnostic: { cloudCode: 'FileAlreadyExists' },
  })
  await expectStored(url, fileOf(9, 'a.png', 'image/png'))
})

// The sandbox takes its origin away from an uploaded page, so its script cannot reach the storage
// of the app, which is served from the same address.
it('lets no page that was uploaded read what the app keeps', async () => {
  const page = new File(['<script>parent.localStorage</script>'], 'a.html', { type: 'text/html' })
  const url = await uploadFeedbackFile(registerFile(page), 1)
  const { headers } = await toBackend(url.replace('https://', '/storage/'))
  expect(headers.get('content-security-policy')).toBe('sandbox')
})

describe('the storage refuses', () => {
  // Asks for real leave first and lets the test change the form only afterwards, so each refusal
  // comes from that one change. Gives the status and the code from the XML, or undefined where the
  // answer has none.
  const post = async (change: (form: Record<string, string>) => void) => {
    const { data } = await requestClient.post('/upload/sign', { dir: 'files/client/demand/' })
    const { host, accessid, policy, signature } = data as Record<string, string>
    const fields = { key: 'files/client/demand/a.png', OSSAccessKeyId: accessid!, policy: policy!, signature: signature! }
    change(fields)
    const form = new FormData()
    for (const [name, value] of Object.entries(fields)) form.append(name, value)
    form.append('file', new File(['a'], 'a.png'))
    const answer = await toBackend(`${host!.replace('https://', '/storage/')}/`, { method: 'POST', body: form })
    return [answer.status, /<Code>(\w+)/.exec(await answer.text())?.[1]]
  }

  it.each<[string, (form: Record<string, string>) => void, string]>([
    ['a key outside the signed directory', (form) => (form.key = 'files/other.png'), 'AccessDenied'],
    ['a policy that was changed', (form) => (form.policy += 'a'), 'SignatureDoesNotMatch'],
    ['a policy that has expired', () => vi.setSystemTime(now + 2 * 3_600_000), 'AccessDenied'],
  ])('%s', async (_name, change, code) => {
    expect(await post(change)).toEqual([403, code])
  })

  it('a key that is taken', async () => {
    // The first call puts the file there. The form has a fixed key, so the second meets it and
    // gets 409, not the 403 of missing leave.
    await post(() => {})
    expect(await post(() => {})).toEqual([409, 'FileAlreadyExists'])
  })

  it('parts that are signed with another key', async () => {
    const pass = toBackend
    toBackend = async (url, init) => {
      const answer = await pass(url, init)
      // Only the answer with the temporary keys is altered. The token in it stays valid, so the
      // storage finds its own keys and computes another signature than the app, and the very first
      // call of the upload fails.
      if (!url.includes('/upload/sts')) return answer
      const body = (await answer.json()) as { data: object }
      return Response.json({ ...body, data: { ...body.data, AccessKeySecret: 'guessed' } })
    }
    await expect(send(pickedVideo(11 * megabyte).video)).rejects.toMatchObject({
      uploadDiagnostic: { stage: 'multipart.init', cloudCode: 'SignatureDoesNotMatch' },
    })
  })
})
