import { describe, expect, it, vi } from 'vitest'
import type { ContentRecord } from '@/services/feed/records'
import * as clipboard from '@/shell/clipboard'
import {
  buildShareCard,
  buildShareLink,
  buildSharePath,
  copyShareLink,
  defaultShareImage,
  pickShareImage,
  shareWebBaseUrl,
} from './shareContent'

vi.mock('@/shell/clipboard', { spy: true })

const bucket = 'https://media.oss-cn-north.storage.example'

describe('the web link', () => {
  it.each([
    [{ id: 5, data_type: 'businesses' }, '?type=demand&id=NQ=='],
    [{ id: 5, data_type: 'video' }, '?type=dynamic&id=NQ=='],
    [{ id: 5, data_type: 'toString' }, '?type=dynamic&id=NQ=='],
    [{ id: 5 }, '?type=dynamic&id=NQ=='],
    [{}, '?type=dynamic&id='],
    [{ id: 123, data_type: 'user_card' }, '?type=card&id=MTIz'],
    [{ id: 'MTIz', data_type: 'user_card' }, '?type=card&id=MTIz'],
    [{ id: 'MTIz', data_type: 'goods' }, '?type=goods&id=TVRJeg=='],
    [{ id: 'MDA3', data_type: 'user_card' }, '?type=card&id=TURBMw=='],
    [{ id: '张三', data_type: 'user_card' }, '?type=card&id=5byg5LiJ'],
  ])('of %o', (content, query) => {
    expect(buildShareLink(content)).toBe(shareWebBaseUrl + query)
  })

  it('goes to the clipboard', async () => {
    vi.spyOn(console, 'info').mockImplementation(() => {})
    vi.spyOn(console, 'warn').mockImplementation(() => {})
    const write = vi.mocked(clipboard.writeClipboard).mockResolvedValueOnce()
    await copyShareLink({ id: 5 })
    expect(write).toHaveBeenCalledWith(`${shareWebBaseUrl}?type=dynamic&id=NQ==`)
    write.mockRejectedValueOnce(new Error('refused'))
    await expect(copyShareLink({ id: 5 })).rejects.toThrow('refused')
  })
})

it.each([
  ['activities', '/pagesContacts/index/activity/activityDetail?id=5&isShare=share'],
  ['goods', '/pagesGoods/goodsDetail?id=5&isShare=share'],
  ['user_card', '/pagesUser/card/myCard?id=5&type=share'],
  ['tribes_news', '/pages/content/detail?id=5&type=tribes_news&isShare=share'],
  ['', '/pages/content/detail?id=5&type=dynamic&isShare=share'],
  [
    'course',
    `/pages/index/openUrl?url=${encodeURIComponent(`${shareWebBaseUrl}?type=study&id=NQ==`)}`,
  ],
])('leads in the app to content of the kind "%s"', (data_type, path) => {
  expect(buildSharePath({ id: 5, data_type })).toBe(path)
})

it('encodes the id of a card in its path', () => {
  expect(buildSharePath({ id: 'a b', data_type: 'user_card' })).toBe(
    '/pagesUser/card/myCard?id=a%20b&type=share',
  )
})

describe('the picture', () => {
  const picture = (name: string) => `${bucket}/${name}.png`
  const cases: [string, ContentRecord, string][] = [
    [
      'the goods',
      { user_goods: { detail_img: [picture('detail')] }, imgs: [picture('post')] },
      'detail.png?x-oss-process=image/resize',
    ],
    ['the first usable one', { imgs: ['', { path: picture('post') }] }, 'post.png?'],
    ['an activity', { data_type: 'activities', imgs: [], cover: picture('cover') }, 'cover.png?'],
    [
      'its video, as only activities have a cover',
      { cover: picture('cover'), videos: [{ url: `${bucket}/a.mp4` }] },
      'a.mp4?x-oss-process=video/snapshot',
    ],
  ]

  it.each(cases)('is that of %s', (_, content, start) => {
    expect(pickShareImage(content)).toContain(`${bucket}/${start}`)
  })

  it('is the common one when there is none', () => {
    expect(pickShareImage({})).toBe(defaultShareImage)
    expect(defaultShareImage).not.toBe('')
  })
})

it.each([
  [{ shareTitle: '', title: '标题' }, '标题'],
  [{ shareTitle: '分享', title: '标题' }, '分享'],
  [{}, '企业家商务赋能平台'],
])('titles the card of %o', (content, title) => {
  expect(buildShareCard(content).title).toBe(title)
})
