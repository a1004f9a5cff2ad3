/*
 * Feeds toContactCard rows in the different shapes it accepts and compares the resulting card: a
 * whole nearby member first, then private contacts, the choice of user id, and the choice of
 * pictures.
 */
import { describe, expect, it } from 'vitest'
import { toContactCard } from './records'

const picture = (name: string) => `https://pictures.example/${name}.jpg`
const markerProcess = 'image/resize,m_fill,h_140,w_140/circle,r_108/format,webp'

describe('toContactCard', () => {
  it('reads a nearby member', () => {
    // Several fields stand both in the row and in its `user` with different values, to show which
    // one wins: user_id 7 comes before the nested id 8, and latitude 0 counts as a value, so
    // '22.5' is not used.
    const record = {
      user_id: 7,
      user: {
        id: 8,
        name: '林',
        city: '深圳市',
        area: '南山区',
        icon: picture('icon'),
        user_achievement: { icon: picture('medal') },
        latitude: '22.5',
      },
      company_name: '远山',
      distance: 0.5,
      remark: '同乡',
      city: '深圳',
      is_auth: '0',
      is_copied: '1',
      latitude: 0,
      user_tags: ['朋友'],
      identifies: [
        '会长',
        { identity_name: '', tag_name: '校友', url: 'https://tags.example' },
        { tag: { tag_name: '同行', link: 'https://peers.example' } },
        {},
      ],
    }
    const card = toContactCard(record)
    // The empty entry of `identifies` has no name and drops out, leaving three tags; the missing
    // longitude becomes 0, and `user_tags` plays no part for a nearby member.
    expect(card).toEqual({
      id: 7,
      name: '林',
      avatar: picture('icon'),
      role: '',
      company: '远山',
      companyName: '远山',
      distance: '500m',
      relation: '同乡',
      address: '深圳',
      hometown: '深圳·南山区',
      originalImages: [],
      images: [],
      tagDetails: [
        { name: '会长', url: '' },
        { name: '校友', url: 'https://tags.example' },
        { name: '同行', url: 'https://peers.example' },
      ],
      tags: ['会长', '校友', '同行'],
      authenticated: false,
      avatarUser: { user_achievement: { achievement: { icon: picture('medal') } }, is_auth: 0 },
      latitude: 0,
      longitude: 0,
      copied: true,
      userId: 7,
      phone: '',
      userType: 1,
      isPrivate: false,
      markerIcon: `${picture('icon')}?x-oss-process=${markerProcess}`,
      raw: record,
    })
  })

  it('takes the tags of the member’s own book for a private contact, and the region for that of the office', () => {
    const place = { province: '广东省', city: '深圳市', area: '南山区', address: '软件园路1号' }
    // Both tag lists are filled so that the wrong source would show; is_auth 2 checks that more
    // than 1 counts as authenticated.
    const record = { ...place, user_tags: ['朋友'], identifies: ['会长'], is_auth: 2 }
    expect(toContactCard(record, 'private')).toMatchObject({
      name: '未命名用户',
      address: '广东省深圳市南山区软件园路1号',
      hometown: '',
      tags: ['朋友'],
      isPrivate: true,
      authenticated: true,
      avatarUser: { user_achievement: {}, is_auth: 1 },
    })
  })

  // The first row has an operate_user and no user, so operation id 3 beats user_id 1. The second
  // is an account by type but has no operation id and falls back to user_id 1. The third has a
  // user, so operation id 3 is ignored.
  it.each([
    ['an account', { user_id: 1, operate_user: { id: 2, operation_user_id: 3 } }, 2, 3],
    ['an account by its type', { user_type: '2', user_id: 1, user: { id: 2 } }, 2, 1],
    ['a member', { operation_user_id: 3, operate_user: {}, user: { id: 2 } }, 1, 2],
  ])('tells the id of %s', (_, record, userType, userId) => {
    expect(toContactCard(record)).toMatchObject({ userType, userId })
  })

  // The older pictures are sent as JSON text, the newer ones as text with commas. In the second
  // row the newer ones replace 'a', and the http address is not expected among the results.
  it.each([
    [['a', 'b', 'c', 'd'], '', ['a', 'b', 'c']],
    [['a'], `${picture('e')},http://pictures.example/f.jpg`, ['e', 'x', 'y']],
    [[], '', ['x', 'y']],
  ])('shows three pictures at most: of %j and %j these %j', (older, newer, names) => {
    const { originalImages } = toContactCard({
      environment_imgs: newer,
      nxEnvironment_imgs: JSON.stringify(older.map(picture)),
      product_imgs: [picture('x'), picture('y')],
    })
    expect(originalImages).toEqual(names.map(picture))
  })
})
