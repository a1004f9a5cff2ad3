import { describe, expect, it } from 'vitest'
import { toApplicants } from './applicants'
import { publisherName, toActivityDetail, toActivityItem, toActivityVideo } from './records'

const bucket = 'https://media.oss-cn-north.storage.example'
const picture = `${bucket}/a.jpg`
const bannerProcess = 'x-oss-process=image/resize,m_lfit,w_750,h_423/quality,Q_80'
const banner = `${picture}?${bannerProcess}`

describe('toActivityItem', () => {
  it('reads an activity that is the content of another row', () => {
    const record = {
      id: 1,
      distance: 3,
      content: { title: '<b>年会</b>', content: '<p>欢迎</p>', cover: { path: '', url: picture } },
      activity: { content_id: 2, begin_at: '2024-01-01', group: 'a' },
      status: 'wait',
    }
    expect(toActivityItem(record)).toEqual({
      ...record,
      raw: record,
      contentId: 2,
      title: '年会',
      description: '欢迎',
      coverOriginal: picture,
      cover: banner,
      location: {},
      displayAddress: '',
      activity: {
        ...record.activity,
        beginAt: '2024-01-01',
        endAt: '',
        applyEndAt: '',
        number: '',
      },
      currentApplyId: 1,
      statusText: '',
    })
  })

  it('prefers the fields of the row itself', () => {
    const record = { title: '论坛', desc: '介绍', content: '<p>正文</p>', currentApply: { id: 0 } }
    expect(toActivityItem({ ...record, id: 1 })).toMatchObject({
      title: '论坛',
      description: '介绍',
      currentApplyId: 0,
    })
  })
})

describe('toActivityDetail', () => {
  it('reads an activity', () => {
    const record = {
      id: 1,
      title: '年会',
      content: '<p>正文</p>',
      imgs: [{ url: picture }, '', 'http://pictures.example/plain.jpg'],
      videos: [{ url: '' }, { url: 'https://videos.example/v.mp4' }],
      activity: { type: '2', data_type: '1', group: '嘉宾, 会员,', price: 0 },
      activity_apply: [{ id: 5 }],
      data_type: 'activity',
      user: { name: ' ', nickname: ' 林 ' },
    }
    const images = [picture, 'http://pictures.example/plain.jpg']
    const videos = [
      {
        url: 'https://videos.example/v.mp4',
        poster: 'https://videos.example/v.mp4',
        vertical: false,
      },
    ]
    expect(toActivityDetail(record)).toEqual({
      id: 1,
      title: '年会',
      publisherName: '林',
      rawHtml: '<p>正文</p>',
      originalImages: images,
      images: [banner, images[1]],
      coverOriginal: picture,
      cover: banner,
      videos,
      typeLabel: '部落',
      activity: {
        beginAt: '',
        endAt: '',
        applyEndAt: '',
        number: '',
        price: 0,
        priceType: 1,
        sourceType: 2,
        groups: ['嘉宾', '会员'],
        isForCertified: false,
      },
      location: {},
      applicants: [{ applyId: 5, id: 5, name: 'Tavlo用户', job: '', companyName: '', avatar: '' }],
      status: '',
      statusText: '',
      currentApplyId: '',
      isOwn: false,
      canEdit: false,
      shareTitle: '年会',
      shareImage: picture,
      shareContent: {
        ...record,
        data_type: 'activities',
        imgs: images,
        videos,
        cover: picture,
        shareTitle: '年会',
      },
    })
  })

  it.each([
    ['the member who published it', { is_own: 0, user_id: 7 }, '7', true, true],
    ['the member by the record of the user', { user: { id: 7 } }, 7, true, true],
    ['the owner by the server', { is_own: '1', user_id: 7 }, 8, true, true],
    ['its owner once it is over', { is_own: 1, status: 'end' }, '', true, false],
    ['another member', { user_id: 7 }, 8, false, false],
    ['a guest', { user_id: '' }, '', false, false],
  ])('lets %s edit it or not', (_, record, memberId, isOwn, canEdit) => {
    expect(toActivityDetail(record, memberId)).toMatchObject({ isOwn, canEdit })
  })

  it('keeps a tribe activity one when it is shared', () => {
    const { shareContent, shareTitle } = toActivityDetail({ data_type: 'tribe_activities' })
    expect(shareContent.data_type).toBe('tribe_activities')
    expect(shareTitle).toBe('Tavlo人脉活动')
  })
})

it.each([
  [{ url: `${bucket}/v.mp4`, poster: picture }, banner],
  [
    { url: `${bucket}/v.mp4` },
    `${bucket}/v.mp4?x-oss-process=video/snapshot,t_1000,f_jpg,w_750,h_423,m_fast,ar_auto`,
  ],
])('finds the poster of a video', (record, poster) => {
  expect(toActivityVideo(record).poster).toBe(poster)
})

it('reads applicants from a list or a record', () => {
  const user = { id: 7, nickname: '林', job: '总监', company_name: '远山', icon: picture }
  const avatar = `${picture}?x-oss-process=image/resize,m_fill,w_180,h_180/quality,Q_90`
  const applicant = { id: 7, name: '林', job: '总监', companyName: '远山', avatar }
  const nobody = { applyId: '', id: '', name: 'Tavlo用户', job: '', companyName: '', avatar: '' }
  expect(toApplicants({ 11: { id: 11, user }, 12: null })).toEqual([
    { applyId: 11, ...applicant },
    nobody,
  ])
  expect(toApplicants([null])).toEqual([nobody])
  expect(toApplicants(null)).toEqual([])
  expect(toApplicants('7')).toEqual([])
})

it.each([
  [{ user: { name: ' ' }, operate_user: { name: '陈' }, publisher: { name: '王' } }, '陈'],
  [{ publisher: { nickname: '王' } }, '王'],
  [{}, ''],
])('publisherName of %j is "%s"', (record, name) => {
  expect(publisherName(record)).toBe(name)
})
