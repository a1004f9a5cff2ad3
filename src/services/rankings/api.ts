import type { PersonRecord } from '@/services/people/records'
import { apiPath } from '@/services/request/apiPath'
import { requestClient } from '@/services/request/client'
import type { Id } from '@/services/values/fields'

/** Points, and the members who have earned them. */
export const walletRankingApi = {
  otherUser: (id: Id) => requestClient.get<PersonRecord | null>(apiPath`/user/other/detail/${id}`),
}
