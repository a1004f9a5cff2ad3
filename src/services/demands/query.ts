import { firstPresent, toText, type Id } from '@/services/values/fields'

const filters = [
  'tag_id',
  'industry',
  'industry_id',
  'province',
  'province_id',
  'city',
  'city_id',
  'area',
  'area_id',
] as const

type DemandFilters = Partial<Record<(typeof filters)[number], Id>>

export interface DemandListQuery extends DemandFilters {
  page: number
  limit: number
  keyword: string
  sortBy: 'created_at' | 'sort'
  sortOrder: 'asc' | 'desc'
  /** 1 for demands of those whom the member follows. */
  is_concern: 0 | 1
  data_type: 'businesses'
}

/** What the server is asked for; filters that choose nothing are left out. */
export function normalizeDemandQuery(
  input: Readonly<Record<string, unknown>> = {},
): DemandListQuery {
  return {
    page: Math.max(1, Number(input.page) || 1),
    limit: Math.max(1, Number(input.limit) || 10),
    keyword: toText(input.keyword ?? input.title).trim(),
    sortBy: input.sortBy === 'sort' ? 'sort' : 'created_at',
    sortOrder: input.sortOrder === 'asc' ? 'asc' : 'desc',
    is_concern: Number(input.is_concern) === 1 ? 1 : 0,
    data_type: 'businesses',
    ...Object.fromEntries(filters.flatMap((key) => chosen(key, input[key]))),
  }
}

function chosen(key: string, value: unknown): [key: string, value: unknown][] {
  const wanted = typeof value === 'string' ? value.trim() : value
  const isNoId = key.endsWith('_id') && Number(wanted) === 0
  return firstPresent(wanted) === undefined || isNoId ? [] : [[key, wanted]]
}
