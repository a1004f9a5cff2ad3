import { expect, it } from 'vitest'
import { contentIdOf, removeContent } from './lists'
import { videoHandoff } from './videoHandoff'

it.each([
  [{ id: 5, content_id: 6 }, '5'],
  [{ id: null, detail: { id: 7 }, content_id: 6 }, '7'],
  [{ content_id: 6 }, '6'],
  [{}, ''],
  [0, '0'],
  ['8', '8'],
  [null, ''],
  [undefined, ''],
])('finds the post in %j', (value, id) => {
  expect(contentIdOf(value)).toBe(id)
})

it('takes a post out of the very list, but no group of videos with its number', () => {
  const group = { id: 5, kind: 'video-group' }
  const list = [{ id: '5' }, group, { id: 6, kind: 'content' }]
  expect([removeContent(list, { id: 5 }), removeContent(list, null), removeContent(list, 9)]).toEqual([1, 0, 0])
  expect(list).toEqual([group, { id: 6, kind: 'content' }])
})

it('hands a video over once, and only to the page that was opened for it', () => {
  const video = { id: 5, title: '新品' }
  videoHandoff.put(video)
  video.title = ''
  expect([videoHandoff.take('5'), videoHandoff.take('5')]).toEqual([{ id: 5, title: '新品' }, null])
  videoHandoff.put(video)
  expect([videoHandoff.take('6'), videoHandoff.take('5')]).toEqual([null, null])
})
