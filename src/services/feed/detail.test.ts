/*
 * Pins down how raw records of posts, goods, videos and comments become what the detail page
 * shows. Records are kept as small as possible, and toMatchObject compares only the fields that a
 * case names, so other fields may change without failing it.
 */
import { expect, it } from 'vitest'
import { normalizeContentDetail, type ContentDetail } from './detail'
import { normalizeComment, normalizeCommentPage } from './detailComments'
import { normalizeDetailVideos } from './detailVideos'
import type { ContentRecord } from './records'

const picture = (name: string) => `https://media.example/${name}.jpg`
const [one, two] = [picture('1'), picture('2')]

// Each row holds a label, a record and the expected part of the result, with member 7 as viewer.
// Ids are numbers in the records but the viewer's is the text "7", so the rows also prove that
// both forms match. Likes are counted from the list, here 2, unless like_number is given: "12"
// wins over a list of one.
it.each<[string, ContentRecord, Partial<ContentDetail>]>([
  ['nothing', {}, { id: '', type: 'dynamic', shareTitle: 'Tavlo人脉', time: '', images: [], goods: null }],
  ['a share title before its text', { title: '新品', content: '<p>你好</p>' }, { shareTitle: '新品', plainContent: '你好' }],
  ['its text as share title', { content: '<p>你好</p>' }, { shareTitle: '你好', title: '' }],
  ['the picture of good news', { imgs: [], telegram: { image: one } }, { originalImages: [one] }],
  ['that picture once', { imgs: [two, one], telegram: { image: one } }, { originalImages: [two, one] }],
  ['a time', { created_at: '2024-05-01T08:30:00' }, { time: '2024-05-01 08:30' }],
  ['a like of the viewer', { content_like: [{ user_id: 7 }, { user: { id: 3 } }] }, { liked: true, likeCount: 2 }],
  ['likes of others', { content_like: [{ user: { id: 3 } }], like_number: '12' }, { liked: false, likeCount: 12 }],
  ['numbers that are none', { view: 'many', comment_count: null }, { viewCount: 0, commentCount: 0 }],
  ['an own post', { user: { id: 7 } }, { isOwn: true }],
  ['a post that the server calls own', { is_own: 1, user_id: 3 }, { isOwn: true }],
  ['an account with the same number', { operate_user: { id: 7 }, user_id: 7 }, { isOwn: false }],
  ['an account named as a member', { user: { id: 7 }, is_friends: 3 }, { isOwn: false }],
])('shows %s', (_, record, detail) => {
  expect(normalizeContentDetail(record, '7')).toMatchObject(detail)
})

// The company stands inside the user here, not in the record. The empty city leaves no gap: the
// hometown has a single dot between province and area.
it('shows who wrote a post, with a company from wherever it stands', () => {
  const user = { id: 3, nickname: '嘉禾', province: '广东', city: '', area: '越秀', company: { company_name: '禾木' } }
  expect(normalizeContentDetail({ user, is_auth: 1 }).author).toMatchObject({
    id: 3,
    name: '嘉禾',
    hometown: '广东·越秀',
    companyName: '禾木',
    is_auth: 1,
  })
})

// The cover is empty and goods_imgs begins with an empty entry. Only the first entry of a list
// counts, so the search moves on to detail_img and finds two, although one stands second in
// goods_imgs. The price 0 must stay 0 and not turn into a blank.
it('shows the goods of a post by their first picture with an address', () => {
  const user_goods = { id: 4, price: 0, cover: '', goods_imgs: ['', one], detail_img: [two], user: { id: 3 } }
  const { goods } = normalizeContentDetail({ user_goods, im_info: { accid: 9 } })
  expect(goods).toMatchObject({ price: 0, image: two, ownerId: 3, imInfo: { accid: 9 } })
})

// The bare address gets two different frames as posters, the second with a cover uses it for both,
// and the third has no address, so it is left out.
it('gives a video a frame of its own for want of a cover', () => {
  const [first, second, ...rest] = normalizeDetailVideos([
    'https://media.example/a.mp4',
    { src: 'https://media.example/b.mp4', cover: one, is_vertical: '1' },
    { url: '', cover: one },
  ])
  expect(first).toMatchObject({ vertical: false, width: 0 })
  expect([first!.poster, first!.playPoster]).toEqual([
    expect.stringContaining('h_368'),
    expect.stringContaining('h_0'),
  ])
  expect(second).toMatchObject({ poster: one, playPoster: one, vertical: true })
  expect(rest).toEqual([])
})

// The viewer's like sets liked on the comment but not on its reply, and can_del is judged for each
// separately. The page is normalized without a viewer, so the same comment is not liked there.
it('shows comments with their answers', () => {
  const answered = { id: 2, content: '谢谢', reply_user: { id: 3, name: '嘉禾' }, can_del: 1 }
  const comment = { id: 1, content: '恭喜&amp;', like_data: [{ id: 7 }], like_number: 1, reply_comment: [answered] }
  expect(normalizeComment(comment, '7')).toMatchObject({
    content: '恭喜&',
    liked: true,
    canDelete: false,
    replyUser: null,
    replies: [{ id: 2, canDelete: true, replyUser: { id: 3, name: '嘉禾' }, liked: false }],
  })
  expect(normalizeCommentPage({ data: [comment] })).toMatchObject({ page: 1, lastPage: 1, items: [{ id: 1, liked: false }] })
})
