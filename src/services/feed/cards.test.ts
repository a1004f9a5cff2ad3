import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { toFeedCard } from './cards'
import { toCommentRows } from './comments'
import { toVideo } from './media'

const bucket = 'https://media.oss-cn-north.storage.example'
const picture = (name: string) => `${bucket}/${name}.jpg`
const resized = (name: string, process: string) =>
  `${picture(name)}?x-oss-process=image/resize,${process}`

beforeEach(() => {
  vi.useFakeTimers({ now: new Date(2024, 0, 4, 12) })
})

afterEach(() => {
  vi.useRealTimers()
})

describe('toFeedCard', () => {
  it('reads a post', () => {
    const locations = { address: '', city: '深圳', province: '广东' }
    const record = {
      id: 1,
      content: '<p>你好</p>',
      imgs: [picture('a'), 'http://pictures.example/plain.jpg'],
      videos: [{ src: `${bucket}/v.mp4`, is_vertical: '1', time: '12.5' }, { url: 'http://tmp/v' }],
      tags: ['商务', { name: '', tag: { tag_name: '校友' } }, {}],
      locations,
      user: { id: 7, name: '林', company_name: '远山', icon: picture('icon'), city: '深圳市' },
      auth_info: '已认证',
      like_number: '',
      content_like: 5,
      content_like_data: [{ user: { id: 3, name: '陈', icon: 'x' } }, { user: null }],
      is_user_like: '1',
      comment: [{ id: 4, content: 'a', user: { id: 5, name: '王' } }],
      created_at: '2024-01-02 11:00:00',
    }
    const card = toFeedCard(record)
    expect(card).toMatchObject({
      type: 'dynamic',
      data_type: 'dynamic',
      shareTitle: '你好',
      imgs: [picture('a')],
      isMyCollect: 1,
      headerType: 'user',
      organizationId: null,
      userId: 7,
      author: '林',
      avatar: resized('icon', 'm_fill,w_180,h_180/quality,Q_90'),
      avatarUser: { user_achievement: {}, is_auth: 0 },
      job: '',
      role: '已认证',
      company: '远山',
      hometown: '深圳',
      createdAt: '2024-01-02 11:00:00',
      contentLength: 4,
      cover: resized('a', 'm_fill,w_680,h_286/quality,Q_80'),
      originalImages: [picture('a')],
      images: [resized('a', 'm_lfit,w_600')],
      videos: [{ url: `${bucket}/v.mp4`, vertical: true, duration: 12.5 }],
      location: '深圳',
      locationDetail: locations,
      tags: ['商务', '校友'],
      likes: 5,
      comments: 1,
      liked: true,
      likeUsers: [{ id: 3, name: '陈' }],
      commentRows: [{ id: 4 }],
      business: { city: '深圳', locationText: '广东省深圳' },
      activity: { statusText: '报名', applicants: 0 },
      goods: null,
    })
    expect(card.videos).toHaveLength(1)
  })

  it.each([
    ['activity', 'activities', 'activities'],
    ['tribe_activities', 'activities', 'tribe_activities'],
    ['businesses', 'businesses', 'businesses'],
    ['', 'telegram', 'telegram'],
  ])('takes the type "%s" for %s, and %s on the server', (data_type, type, serverType) => {
    expect(toFeedCard({ data_type }, 'telegram')).toMatchObject({ type, data_type: serverType })
  })

  it('maps a list as it is', () => {
    expect([{}, {}].map(toFeedCard).map(({ type }) => type)).toEqual(['dynamic', 'dynamic'])
  })

  it('shows many pictures in a grid, nine at most', () => {
    const { images, originalImages } = toFeedCard({ imgs: Array(10).fill(picture('a')) })
    expect(originalImages).toHaveLength(9)
    expect(images[0]).toBe(resized('a', 'm_lfit,w_400'))
  })

  it('leaves open what only a place can tell', () => {
    const { location, business } = toFeedCard({ telegram: { image: picture('t') } })
    expect(location).toBeUndefined()
    expect(business).toMatchObject({ province: undefined, locationText: '' })
  })

  it('takes the picture of good news that has no others', () => {
    expect(toFeedCard({ telegram: { image: picture('t') } }).imgs).toEqual([picture('t')])
  })

  it('reads an activity and who signed up', () => {
    const { activity } = toFeedCard({
      activity: { begin_at: '2024-02-01', price: 0, data_type: '2' },
      activityApplyUsers: { 11: { id: 11, user: { id: 7 } } },
      currentApply: { id: 0 },
    })
    expect(activity).toMatchObject({
      beginAt: '2024-02-01',
      price: 0,
      priceType: 2,
      applicants: 1,
      currentApplyId: 0,
    })
  })

  it.each([
    [{ goods_imgs: [picture('a'), picture('b')], img: picture('c') }, 'a'],
    [{ goods_imgs: [], detail_img: [picture('b')], img: '', cover: picture('c') }, 'c'],
  ])('finds the picture of goods', (goods, name) => {
    const card = toFeedCard({ user_goods: { ...goods, price: 0, user: { id: 7 } } })
    expect(card.goods).toMatchObject({
      price: 0,
      ownerId: 7,
      image: resized(name, 'm_fill,w_160,h_160/quality,Q_80'),
    })
  })
})

describe('the header of a feed card', () => {
  const user = { id: 7, name: '林' }
  const branch_info = {
    id: 3,
    title: '深圳分会',
    background_icon: picture('branch'),
    president: [{ job: '会长' }],
    full_address: '科技园',
  }
  const commerce_club_info = { title: '' }

  it.each([
    ['a branch without an id', { user, branch_info }, 'branch', 3],
    ['the branch before the chamber', { user, branch_info, commerce_club_info }, 'branch', 3],
    ['the chamber', { user, commerce_club_info, commerce_club_id: 4 }, 'commerce', 4],
    ['the member when the branch id is 0', { user, branch_info, branch_id: 0 }, 'user', null],
    ['the member when it is null', { user, branch_info, branch_id: null }, 'user', null],
    ['the member of a demand', { user, branch_info, data_type: 'businesses' }, 'user', null],
    ['an account', { operate_user: user, branch_info }, 'user', null],
  ])('names %s', (_, record, headerType, organizationId) => {
    expect(toFeedCard(record)).toMatchObject({ headerType, organizationId, userName: '林' })
  })

  it('shows the organisation with the member behind it', () => {
    expect(toFeedCard({ user, branch_info })).toMatchObject({
      author: '深圳分会',
      avatar: resized('branch', 'm_fill,w_180,h_180/quality,Q_90'),
      avatarUser: {},
      role: '林·会长',
      organizationJob: '会长',
      organizationAddress: '科技园',
    })
    expect(toFeedCard({ user, commerce_club_info })).toMatchObject({ author: '林', role: '林' })
  })
})

it('draws the frames of a video on any host', () => {
  const url = 'https://videos.example/v.mp4'
  expect(toVideo({ url, width: '640' })).toEqual({
    url,
    poster: `${url}?x-oss-process=video/snapshot,t_1000,f_jpg,w_0,h_368,m_fast,ar_auto`,
    playPoster: `${url}?x-oss-process=video/snapshot,t_1000,f_jpg,w_0,h_0,m_fast,ar_auto`,
    width: 640,
    height: 0,
    vertical: false,
    duration: 0,
  })
})

it('previews three comments, replies behind what they answer', () => {
  const by = (id: number) => ({ id, content: `<b>${id}</b>`, user: { id, name: `n${id}` } })
  const rows = toCommentRows([
    { id: 1, content: 'nobody', reply_comment: [by(2)] },
    { ...by(3), reply_comment: [{ id: 4 }, by(5)] },
    by(6),
    by(7),
  ])
  expect(rows).toEqual([
    { id: 3, userId: 3, userName: 'n3', content: '3', replyUserName: '' },
    { id: 5, userId: 5, userName: 'n5', content: '5', replyUserName: 'n3', replyUserId: 3 },
    { id: 6, userId: 6, userName: 'n6', content: '6', replyUserName: '' },
  ])
  expect(toCommentRows(null)).toEqual([])
})

it('names whom a reply to a reply answers', () => {
  const reply = { id: 2, user: { id: 2 }, reply_user: { id: 3, name: '陈' } }
  const [, row] = toCommentRows([{ id: 1, user: { id: 1, name: '林' }, reply_comment: [reply] }])
  expect(row).toMatchObject({ replyUserId: 3, replyUserName: '陈' })
})
