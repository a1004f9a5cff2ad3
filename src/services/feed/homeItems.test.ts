import { expect, it } from 'vitest'
import { toBanner, toPinnedItem } from './homeItems'

it('reads pinned content', () => {
  const record = { id: 1, title: '', content: '<p>通知</p>', operate_user: { name: '林' } }
  expect(toPinnedItem({ ...record, like_number: '2' })).toEqual({
    id: 1,
    type: 'dynamic',
    title: '通知',
    author: '林',
    comments: 0,
    likes: 2,
  })
  expect(toPinnedItem({ content: '<p></p>' }).title).toBe('置顶内容')
})

it('keeps the fields of a banner beside its picture', () => {
  const image = 'https://media.oss-cn-north.storage.example/a.jpg'
  expect(toBanner({ img: '', image, link: '/pages/index/index' })).toEqual({
    img: `${image}?x-oss-process=image/resize,m_fill,w_750,h_300/quality,Q_80`,
    originalImage: image,
    image,
    link: '/pages/index/index',
  })
})
