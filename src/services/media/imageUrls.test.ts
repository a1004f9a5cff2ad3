import { describe, expect, it, vi } from 'vitest'
import {
  applyOssProcess,
  isObjectStorageUrl,
  presetImageUrl,
  resizedImageUrl,
  resolveImageUrl,
  sanitizeMediaUrl,
  sanitizeSecureMediaUrl,
  stripOssProcess,
  videoSnapshotUrl,
} from './imageUrls'

vi.mock('@/settings', () => ({ settings: { storageDomain: 'storage.example' } }))

const bucket = 'https://media.oss-cn-north.storage.example'
const heic = `${bucket}/a.heic`
const jpg = `${bucket}/a.jpg`
const elsewhere = 'https://pictures.example/a.jpg'

describe('resolveImageUrl', () => {
  it.each([
    [heic, `${heic}?x-oss-process=image/format,jpg`],
    [` ${bucket}:443/A.HEIF#top `, `${bucket}:443/A.HEIF?x-oss-process=image/format,jpg#top`],
    [
      `${heic}?v=1&X-OSS-Process=image/resize,w_9&b=2`,
      `${heic}?v=1&x-oss-process=image/resize,w_9/format,jpg&b=2`,
    ],
    [
      `${heic}?x-oss-process=image%2Fresize%2Cw_9`,
      `${heic}?x-oss-process=image/resize,w_9/format,jpg`,
    ],
    [
      `${heic}?x-oss-process=image/format,heic/resize,w_9`,
      `${heic}?x-oss-process=image/resize,w_9/format,jpg`,
    ],
  ])('asks for a JPEG in place of %s', (url, expected) => {
    expect(resolveImageUrl(url)).toBe(expected)
  })

  it.each([
    `${heic}?x-oss-process=image/format,PNG`,
    `${heic}?x-oss-process=image/info`,
    `${heic}?x-oss-process=video/snapshot,t_1`,
    `${heic}?x-oss-process=image/%zz`,
    jpg,
    `${jpg}?name=b.heic`,
    'https://pictures.example/a.heic',
    `https://pictures.example/${heic}`,
    `${bucket}.example/a.heic`,
    '/static/a.heic',
    undefined,
    7,
  ])('leaves %s as it is', (value) => {
    expect(resolveImageUrl(value)).toBe(value)
  })
})

describe('sanitising', () => {
  const local = 'blob:https://app.example/1'
  const tmpHost = 'https://tmpfiles.example/a.jpg'

  it.each([
    [` ${jpg} `, jpg, jpg],
    ['http://pictures.example/a.jpg', 'http://pictures.example/a.jpg', 'none'],
    [local, local, local],
    [tmpHost, tmpHost, tmpHost],
    ['HTTP://TMP/a.jpg', 'none', 'none'],
    ['https://tmp', 'none', 'none'],
    ['//tmp/a.jpg', 'none', 'none'],
    ['  ', 'none', 'none'],
    [null, 'none', 'none'],
  ])('of %j gives %j, and %j where only encrypted addresses count', (url, any, secure) => {
    expect(sanitizeMediaUrl(url, 'none')).toBe(any)
    expect(sanitizeSecureMediaUrl(url, 'none')).toBe(secure)
  })
})

it.each([
  [jpg, true],
  ['HTTPS://CDN.STORAGE.EXAMPLE/a.jpg', true],
  [elsewhere, false],
  ['/static/media.oss-1/a.jpg', false],
])('isObjectStorageUrl of %s is %s', (url, expected) => {
  expect(isObjectStorageUrl(url)).toBe(expected)
})

describe('applyOssProcess', () => {
  const sized = `${jpg}?x-oss-process=image/resize,w_1`

  it.each([
    [jpg, {}, `${jpg}?x-oss-process=image/circle`],
    [`${jpg}?v=1#top`, {}, `${jpg}?v=1&x-oss-process=image/circle#top`],
    [heic, {}, `${heic}?x-oss-process=image/circle/format,jpg`],
    [sized, {}, sized],
    [sized, { replace: true }, `${jpg}?x-oss-process=image/circle`],
    [elsewhere, {}, elsewhere],
    [elsewhere, { allowRemote: true }, `${elsewhere}?x-oss-process=image/circle`],
    ['/static/a.png', { allowRemote: true }, '/static/a.png'],
    ['http://tmp/a.png', { allowRemote: true }, ''],
  ])('of %s with %j', (url, options, expected) => {
    expect(applyOssProcess(url, 'image/circle', options)).toBe(expected)
  })
})

it.each([
  ['', ''],
  [jpg, jpg],
  [`${jpg}?x-oss-process=image/info#top`, `${jpg}#top`],
  [`${jpg}?a=1&&X-Oss-Process=b&x-oss-process=c&d=2`, `${jpg}?a=1&d=2`],
])('stripOssProcess of %s', (url, expected) => {
  expect(stripOssProcess(url)).toBe(expected)
})

describe('resizing', () => {
  it.each([
    [{ width: 99.6, height: 50 }, 'image/resize,m_fill,w_100,h_50'],
    [{ width: 200 }, 'image/resize,m_lfit,w_200'],
    [
      { height: 80, mode: 'fill', quality: 79.5, format: 'webp' },
      'image/resize,m_fill,h_80/quality,Q_80/format,webp',
    ],
  ] as const)('with %j asks for %s', (options, process) => {
    const url = resizedImageUrl(`${jpg}?x-oss-process=image/old`, options)
    expect(url).toBe(`${jpg}?x-oss-process=${process}`)
  })

  it('leaves frames of videos and pictures of other hosts alone', () => {
    const frame = `${bucket}/a.mp4?x-oss-process=video%2Fsnapshot%2Ct_1000`
    expect(resizedImageUrl(frame, { width: 9 })).toBe(frame)
    expect(resizedImageUrl(elsewhere, { width: 9 })).toBe(elsewhere)
  })

  it('takes a preset by name, with extra options over it', () => {
    expect(presetImageUrl(jpg, 'avatar90')).toBe(
      `${jpg}?x-oss-process=image/resize,m_fill,w_180,h_180/quality,Q_90`,
    )
    expect(presetImageUrl(elsewhere, 'feedSingle', { width: 9, allowRemote: true })).toBe(
      `${elsewhere}?x-oss-process=image/resize,m_lfit,w_9`,
    )
  })
})

it.each([
  [{}, 't_1000,f_jpg,w_0,h_368,m_fast,ar_auto'],
  [{ time: 0, width: 0, height: 0 }, 't_1000,f_jpg,w_0,h_0,m_fast,ar_auto'],
  [{ time: 5, width: 750, height: 423 }, 't_5,f_jpg,w_750,h_423,m_fast,ar_auto'],
])('videoSnapshotUrl with %j', (options, frame) => {
  const video = `${bucket}/a.mp4`
  expect(videoSnapshotUrl(video, options)).toBe(`${video}?x-oss-process=video/snapshot,${frame}`)
})
