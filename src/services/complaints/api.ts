import { requestClient } from '@/services/request/client'
import { inDoubt } from '@/services/request/lostAnswer'
import type { Id } from '@/services/values/fields'

export interface ComplaintType {
  value: string
  label: string
}

export interface ComplaintForm {
  /** What is wrong; at first the kind of what is complained about, such as "dynamic" or "talk_record". */
  data_type: string
  data_id: Id
  /** JSON text of the chat's messages; empty for anything else. */
  content: string
  reason: string
  reason_imgs: string[]
}

export const reportApi = {
  types: () => requestClient.get<ComplaintType[] | null>('/report/type'),
  create: (form: ComplaintForm) => requestClient.post('/report/add', form).catch(inDoubt),
}
