/*
 * Checks the order in which ids are tried, where 0, "0" and blanks name nobody and let the next
 * candidate have its turn.
 */
import { describe, expect, it } from 'vitest'
import { friendUserIdOf, normalizeId, resolveUserId } from './ids'

it.each([
  [7, '7'],
  [' 7 ', '7'],
  [0, ''],
  ['0', ''],
  [NaN, ''],
  [true, ''],
  [null, ''],
])('normalizeId of %j is %j', (value, id) => {
  expect(normalizeId(value)).toBe(id)
})

describe('resolveUserId', () => {
  const account = { id: 5, operation_user_id: 6 }

  // When nothing else tells of an account, operate_user counts only without a user beside it: the
  // member keeps 4, while the operated account's 6 comes before userId 1.
  it.each([
    ['a friend', { userId: 1, source: { friend_user_id: 0, friend_uid: '0', id: 2 } }, '1'],
    ['a friend with an own id', { userId: 1, source: { friend_user_id: 3, id: 2 } }, '3'],
    ['a member', { source: { user_id: '', user: { id: 4 }, operate_user: account, id: 2 } }, '4'],
    ['an operated account', { userId: 1, source: { operate_user: account } }, '6'],
    ['an account told by its type', { userType: '2', source: { operate_user: { id: 5 } } }, '5'],
    ['an account told by its record', { source: { operation_user_id: 8, user_id: 2 } }, '8'],
    ['a bare record', { source: { id: 2 } }, '2'],
    ['nobody', {}, ''],
  ])('finds %s', (_, query, id) => {
    expect(resolveUserId(query)).toBe(id)
  })
})

it.each([
  [{ friend_uid: 0, im_info: { user_id: 1 }, friend_user_id: 2 }, '1'],
  [{ user: { id: 3 }, user_id: 4, id: 9 }, '3'],
  [{ id: 9 }, '9'],
  [{ id: 9, raw: { id: 8 } }, ''],
  [{ id: 9, raw: { user_id: 4 } }, '4'],
])('friendUserIdOf of %j is %j', (item, id) => {
  expect(friendUserIdOf(item)).toBe(id)
})
