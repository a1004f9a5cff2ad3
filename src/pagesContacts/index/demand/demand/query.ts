import type { DemandScope } from '@/services/demands/records'
import type { Id } from '@/services/values/fields'
import { noRegion } from '@/services/values/regions'

/** What the list of demands is looked through for, in the server's words. */
export interface DemandQuery extends DemandScope {
  keyword: string
  sortBy: 'created_at' | 'sort'
  tag_id: Id
}

/** The newest come first until the member clears the filter: then the order is the platform's own. */
export const clearedQuery: Readonly<DemandQuery> = {
  keyword: '',
  sortBy: 'sort',
  tag_id: '',
  industry: '',
  industry_id: '',
  ...noRegion,
}
