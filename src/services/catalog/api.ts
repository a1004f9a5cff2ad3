import { requestClient, type QueryParams } from '@/services/request/client'
import type { Id } from '@/services/values/fields'

/** What forms of many kinds ask for. */
export const formApi = {
  sendSms: (body: object) => requestClient.post('/sms/send', body),
  checkSms: (body: object) => requestClient.post('/sms/check', body),
  regions: (params: { parent_id: Id }) => requestClient.get('/region/list', params),
  /** Tags of every type: interests, industries, what a post is about. */
  hobbies: (params: QueryParams) => requestClient.get('/tag/list', params),
  addHobby: (tag: object) => requestClient.post('/tag/add', tag),
}
