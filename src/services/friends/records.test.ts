/*
 * Pins how server records become friend items, letter groups and pages of friend requests. The
 * expectations settle which of several rival fields wins, and they keep apart a zero, which is a
 * value, and an empty string, which counts as missing. Groups and pages go through the same item
 * conversion, so the first block covers their fields too.
 */
import { describe, expect, it } from 'vitest'
import { groupByLetter, toFriendItem, toFriendRequestPage } from './records'

describe('toFriendItem', () => {
  it('reads a friend whose person and company stand in records of their own', () => {
    const record = {
      id: 1,
      friend_user_id: 0,
      user: {
        id: 2,
        name: '',
        nickname: '小林',
        icon: 'http://pictures.example/a.jpg',
        city: '深圳市',
        company: { job_name: '总监', company_name: '远山', full_address: '科技园' },
      },
      area: '南山区',
      job_name: '职员',
      is_auth: '1',
      relate_name: '同乡, 校友,,',
      private_map_count: '1',
      concern_user_relate_count: 0,
      fan_user_relate_count: 1,
      status: '0',
      latitude: '22.5',
      longitude: 'none',
    }
    // The nested company beats the outer job, so the role is 总监 and not 职员. The area comes from
    // the outer record while the city comes from the user. A concern count of 0 is present, so the
    // fan count of 1 is never asked and nobody is followed.
    expect(toFriendItem(record)).toEqual({
      raw: record,
      id: 0,
      accid: '',
      name: '小林',
      avatar: 'http://pictures.example/a.jpg',
      avatarUser: { user_achievement: {}, is_auth: 1 },
      role: '总监',
      companyName: '远山',
      hometown: '深圳·南山区',
      address: '科技园',
      latitude: 22.5,
      longitude: 0,
      tags: ['同乡', '校友'],
      isCopied: true,
      isFollowing: false,
      requestStatus: 0,
      requestReason: '',
    })
  })

  it('reads a bare record', () => {
    // An empty status has to give -1; turned into a number directly it would be 0, which means
    // pending.
    const record = { id: 1, relate_name: ['同乡', '', null] as string[], status: '' }
    expect(toFriendItem(record)).toMatchObject({
      id: 1,
      name: 'Tavlo用户',
      tags: ['同乡'],
      isCopied: false,
      requestStatus: -1,
    })
  })

  it.each([
    [{ name: ' ', nickname: ' 小林 ' }, '小林'],
    [{ name: 360 }, '360'],
    [{ name: ' ' }, 'Tavlo用户'],
  ])('has a name that can be searched in %j', (person, name) => {
    expect(toFriendItem({ user: person as object }).name).toBe(name)
  })
})

it('groups friends by letter, without empty groups', () => {
  const groups = groupByLetter([
    { letter: 'A', data: [{ id: 1 }] },
    { letter: 'B', data: [] },
    { letter: 'C' },
    { letter: '', data: [{ id: 2 }] },
    { letter: '#', data: [{ id: 3 }] },
  ])
  // B and C have nobody and vanish. The group without a letter opens "#", and the later "#" group
  // joins it, hence 2 before 3.
  expect(groups.map(({ letter, users }) => [letter, users.map(({ id }) => id)])).toEqual([
    ['A', [1]],
    ['#', [2, 3]],
  ])
  expect(groupByLetter(null)).toEqual([])
})

describe('toFriendRequestPage', () => {
  it('tells the other member from the request', () => {
    const page = toFriendRequestPage({
      data: [{ id: 9, request_id: '', apply_id: 8, friend_uid: 0, user: { id: 3 } }, { id: 7 }],
      current_page: '2',
      last_page: 3,
      total: 12,
    })
    // A friend_uid of 0 does not name a member here, so the user's id 3 is taken. The second
    // record has only the request's own id, which must not pass for a member's: id stays empty
    // while requestId is 7.
    expect(page).toMatchObject({
      items: [
        { id: '3', requestId: 8 },
        { id: '', requestId: 7 },
      ],
      page: 2,
      lastPage: 3,
      total: 12,
    })
  })

  it('takes a bare list for an empty page', () => {
    const empty = { items: [], page: 1, lastPage: 1, total: 0 }
    expect(toFriendRequestPage([{ id: 1 }] as never)).toEqual(empty)
    expect(toFriendRequestPage(null)).toEqual(empty)
  })
})
