import { expect, it } from 'vitest'
import { toFollow, type FollowKind } from './follows'

it.each<[FollowKind, object, boolean]>([
  [1, {}, true],
  [1, { concern_user_relate_count: null, fan_user_relate_count: 1 }, true],
  [1, { concern_user_relate_count: 0 }, false],
  [1, { fan_user_relate_count: '' }, false],
  [2, {}, false],
  [2, { concern_user_relate_count: '1' }, true],
  [2, { fan_user_relate_count: 1 }, false],
])('tells in a list of kind %i that %j is followed: %s', (kind, record, expected) => {
  expect(toFollow(record, kind).isFollowing).toBe(expected)
})

it('says what an account of the platform is', () => {
  const account = { operate_user: { id: 3, name: '活动助手', type: 1, job_name: '编辑' } }
  expect(toFollow(account, 1)).toMatchObject({ tags: ['官方'], role: '', companyName: 'Tavlo活动官方账号' })
})
