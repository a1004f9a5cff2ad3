import { expect, it } from 'vitest'
import type { InviteStatus, InviteUserRow } from '@/services/people/invitations'
import { toInvited, toVouchedFor } from './referrals'

const invited = (inviteStatus: InviteStatus, row: object = {}) =>
  toInvited({ inviteStatus, invitedAt: 1, user: { name: '游客', company: null }, ...row } as InviteUserRow)

it('opens the page of the member, and none by the id of a certification', () => {
  expect(toVouchedFor({ id: 31, user_id: 8, user: { name: '何佩珊' } })?.userId).toBe(8)
  expect(toVouchedFor({ id: 31, user: { name: '何佩珊' } })?.userId).toBeUndefined()
  expect(invited('completed', { id: 5 }).userId).toBe(5)
  expect(invited('pending_register', { id: 5 }).userId).toBeUndefined()
})

it('tells guests apart who have neither an id nor a name', () => {
  const keys = [1, 2].map((invitedAt) => invited('pending_register', { invitedAt }).key)
  expect(new Set(keys).size).toBe(2)
})
