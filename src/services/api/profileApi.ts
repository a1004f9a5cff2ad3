/*
 * Fetches the selectable jobs, each an id with a name, through the shared client.
 */
import type { Id } from '@/services/records/rules'
import { requestClient } from '@/services/request/client'

export interface JobOption {
  id: Id
  name: string
}

/** What members tell about themselves. */
export const profileApi = {
  jobs: () => requestClient.get<JobOption[]>('/job/list'),
}
