import { requestClient } from '@/services/request/client'
import { inDoubt } from '@/services/request/lostAnswer'
import type { Fields } from '@/services/values/fields'

export interface SponsorApplication {
  name: string
  mobile: string
  /** The activity that prizes are given to; empty while none is chosen. */
  type_name: string
  desc: string
  imgs: string[]
}

export const sponsorApi = {
  types: () => requestClient.get<Fields<{ name: string }>[]>('/sponsor/type'),
  apply: (application: SponsorApplication) => requestClient.post('/sponsor/add', application).catch(inDoubt),
}
