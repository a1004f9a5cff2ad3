import { requestClient } from '@/services/request/client'
import type { Id } from '@/services/values/fields'

export interface JobOption {
  id: Id
  name: string
}

/** What members tell about themselves. */
export const profileApi = {
  jobs: () => requestClient.get<JobOption[]>('/job/list'),
}
