import { requestClient } from '@/services/request/client'
import type { Fields, Id, Numeric } from '@/services/values/fields'
import type { PersonRecord } from './records'

/** What one member sees of another. */
export type CircleProfile = PersonRecord &
  Fields<{
    /** 1 for friends of the member. */
    is_friends: Numeric
    /** Some answers hold the person in a record of its own. */
    user: PersonRecord & Fields<{ is_friends: Numeric }>
  }>

export const circleUserApi = {
  userDetail: (query: { user_id: Id }) => requestClient.get<CircleProfile>('/circle/user/detail', query),
}
