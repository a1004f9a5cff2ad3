import { entriesOf, fieldsOf, toNumber, type Fields, type Numeric } from '@/services/values/fields'

/** One page of a list as the server sends it. Some lists come bare, as one whole page. */
export type ServerPage<Row> = Fields<{
  data: Row[]
  current_page: Numeric
  last_page: Numeric
  total: Numeric
}>

export interface PageResult<Row> {
  items: Row[]
  page: number
  lastPage: number
  total: number
}

export function toPage<Row>(answer: unknown): PageResult<Row> {
  if (Array.isArray(answer)) {
    const items = entriesOf<Row>(answer)
    return { items, page: 1, lastPage: 1, total: items.length }
  }
  const { data, current_page, last_page, total } = fieldsOf(answer)
  return {
    items: entriesOf(data as Row[]),
    page: toNumber(current_page) || 1,
    lastPage: toNumber(last_page) || 1,
    total: toNumber(total),
  }
}
