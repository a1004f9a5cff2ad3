import { describe, expect, it, vi } from 'vitest'
import {
  avatarUrlOf,
  firstImage,
  fullSizeWechatAvatar,
  mediaList,
  mediaPathOf,
  parseMediaList,
  secureMediaUrl,
  userAvatar,
  userAvatar90,
} from './records'

vi.mock('@/settings', () => ({
  settings: { storageDomain: 'storage.example', wechatAvatarHosts: 'one.example,two.example' },
}))

const a = 'https://pictures.example/a.jpg'
const b = 'https://pictures.example/b.jpg'
const plain = 'http://pictures.example/plain.jpg'

describe('the address of a picture', () => {
  it.each([
    [a, a, a],
    [` ${a}`, a, ` ${a}`],
    [plain, '', plain],
    [{ url: '', src: a, path: b }, a, b],
    [{ img: plain }, '', plain],
    [null, '', ''],
  ])('%j is %j to be shown, and %j as stored', (value, shown, stored) => {
    expect(secureMediaUrl(value)).toBe(shown)
    expect(mediaPathOf(value)).toBe(stored)
  })
})

it.each([
  [[null, '', [], plain, { url: a }, b], a],
  [[[plain, a], b], ''],
  [[[{ path: a }]], a],
  [[], ''],
])('firstImage of %j is %j', (values, expected) => {
  expect(firstImage(...values)).toBe(expected)
})

it('reads the first pictures of a list', () => {
  expect(mediaList([plain, a, null, { src: b }, a], 2)).toEqual([a, b])
  expect(mediaList(Array(10).fill(a))).toHaveLength(9)
  expect(mediaList(a)).toEqual([])
})

it.each([
  [[a, plain], [a]],
  [JSON.stringify([{ url: a }, b]), [a, b]],
  [JSON.stringify(Array(10).fill(a)), Array(10).fill(a)],
  [`${a}, ${b} ,${plain},`, [a, b]],
  ['{"url":"x"}', []],
  ['null', []],
  ['  ', []],
  [undefined, []],
])('parseMediaList of %j', (value, expected) => {
  expect(parseMediaList(value)).toEqual(expected)
})

it.each([
  [{ avatar_file: { fileID: a }, icon: b }, a],
  [{ avatar_file: 'http://tmp/a.png', icon: '', avatar: plain }, plain],
  [{ url: a }, a],
  [plain, plain],
  [7, ''],
])('avatarUrlOf of %j is %s', (value, expected) => {
  expect(avatarUrlOf(value)).toBe(expected)
})

it.each([
  ['https://one.example/mmopen/abc/132', 'https://one.example/mmopen/abc/0'],
  ['http://TWO.example/mmopen/a/b/132?v=1#top', 'http://TWO.example/mmopen/a/b/0?v=1#top'],
  ...[
    'https://one.example/mmopen/abc/1320',
    'https://one.example/mmopen/abc/0',
    'https://one.example/other/abc/132',
    'https://other.example/mmopen/abc/132',
    undefined,
  ].map((url) => [url, url]),
])('fullSizeWechatAvatar of %s is %s', (url, expected) => {
  expect(fullSizeWechatAvatar(url)).toBe(expected)
})

it('shows an avatar at a preset, or as it is', () => {
  const stored = 'https://media.oss-cn-north.storage.example/a.heic'
  expect(userAvatar({ icon: stored })).toBe(`${stored}?x-oss-process=image/format,jpg`)
  expect(userAvatar90({ icon: stored })).toBe(
    `${stored}?x-oss-process=image/resize,m_fill,w_180,h_180/quality,Q_90/format,jpg`,
  )
  expect(userAvatar('https://one.example/mmopen/abc/132')).toBe('https://one.example/mmopen/abc/0')
})
