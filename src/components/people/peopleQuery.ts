import type { Id } from '@/services/values/fields'

export interface PeopleFilter {
  tag_id: Id
  industry: string
  industry_id: Id
}

/** What a list of people is looked through for, in the server's words. */
export interface PeopleQuery extends PeopleFilter {
  name: string
  relate_type: string
}

export const relations = [
  { value: 'all', label: '全部' },
  { value: 'school', label: '校友' },
  { value: 'fellow', label: '家乡' },
] as const

export const noFilter: Readonly<PeopleFilter> = { tag_id: '', industry: '', industry_id: '' }

export const peopleQuery = (relate_type: string = 'all'): PeopleQuery => ({ ...noFilter, name: '', relate_type })
