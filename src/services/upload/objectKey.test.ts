/*
 * Pins the pieces of a storage key: the time on a twelve-hour clock, the file's ending and the
 * digest of its name.
 */
import { expect, it } from 'vitest'
import { extensionFor, objectKeyFor, uploadDateParts, type FileKind } from './objectKey'

// Hours 0 and 12 are both written as 12, and 1 and 13 both as 01, so two moments of a day can
// share a time.
it.each([
  [0, 30, '1230'],
  [1, 5, '0105'],
  [12, 30, '1230'],
  [13, 5, '0105'],
  [23, 59, '1159'],
])('writes %i:%i on a clock of twelve hours', (hours, minutes, time) => {
  const date = new Date(2026, 2, 1, hours, minutes, 9)
  expect(uploadDateParts(date)).toEqual({ day: '2026-03-01', timestamp: `20260301${time}09` })
})

// The name's ending beats the type, then come the path and the fallback. In the last row nothing
// fits, which leaves the default jpg.
it.each<[string, string, FileKind]>([
  ['heic', 'blob:x/1', { fileName: 'IMG_01.final.HEIC' }],
  ['pdf', 'blob:x/1', { fileName: '反馈#1.pdf' }],
  ['mov', 'blob:x/1', { mimeType: ' Video/QuickTime; codecs="avc1"' }],
  ['png', '_doc/1.png?a=b.gif', {}],
  ['mp4', 'blob:x.example/1', { fileName: 'video', fallbackExtension: 'mp4' }],
  ['jpg', 'blob:x/1', { fileName: 'a.not an ending', mimeType: 'image/none' }],
])('finds the ending %s', (extension, path, kind) => {
  expect(extensionFor(path, kind)).toBe(extension)
})

it('names a file by what stands before its first dot', () => {
  const digestOf = (fileName: string) =>
    objectKeyFor('blob:x/1', 'a/', 7, { fileName }).match(/^a\/\d{14}_7_([\da-f]{32})\.heic$/)?.[1]
  expect(digestOf('IMG_01.final.HEIC')).toBe(digestOf('IMG_01.heic'))
  expect(digestOf('IMG_01.heic')).not.toBe(digestOf('IMG_02.heic'))
})
