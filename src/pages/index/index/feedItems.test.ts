import { expect, it } from 'vitest'
import { toFeedItems } from './feedItems'

const file = (name: string) => `https://tavlo-media.oss-cn-guangzhou.storage.example/${name}`

it('puts the videos that go with a post below it, as far as they can be played', () => {
  const video = {
    id: 7,
    title: '<b>开市</b>',
    user: { name: '林', icon: file('face.png') },
    videos: [{ url: file('a.mp4'), time: 65 }],
    view: '12',
    created_at: '2020-03-01 08:05:00',
  }
  const rows = [{ id: 1, videoData: [video, { id: 8, videos: [] }] }, { id: 2, videoData: [] }, { id: 3, videoData: [{}] }]
  const items = toFeedItems(rows)
  expect(items.map(({ id }) => id)).toEqual([1, 'video-group-1', 2, 3, 'video-group-3'])
  expect(items[0]).toMatchObject({ kind: 'content', raw: rows[0] })
  expect(items[1]).toMatchObject({
    kind: 'video-group',
    videos: [
      {
        id: 7,
        raw: video,
        type: 'dynamic',
        title: '开市',
        author: '林',
        avatar: expect.stringContaining('face.png'),
        poster: expect.stringContaining('a.mp4'),
        views: 12,
        durationText: '01:05',
        time: '2020-03-01 08:05',
      },
    ],
  })
  expect(items[4]).toMatchObject({ videos: [] })
})

it('names the account of the platform whose video it is', () => {
  const video = { id: 7, videos: [{ url: file('a.mp4') }], operate_user: { name: 'Tavlo活动', icon: file('sign.png') } }
  expect(toFeedItems([{ id: 1, videoData: [video] }])[1]).toMatchObject({
    videos: [{ author: 'Tavlo活动', avatar: expect.stringContaining('sign.png') }],
  })
})
