/** What the activities are looked through for, beside a region, in the server's words. */
export interface ActivityListFilter {
  sortBy: string
  sortOrder: string
  title: string
  tag_id: string
  level_id: string
  /** Days: "2026-05-01". */
  begin_at: string
  begin_at_2: string
  /** 0 to come or going on, 1 over. */
  status: number
}

export const clearedFilter: Readonly<ActivityListFilter> = {
  sortBy: 'sort',
  sortOrder: 'desc',
  title: '',
  tag_id: '',
  level_id: '',
  begin_at: '',
  begin_at_2: '',
  status: 1,
}
