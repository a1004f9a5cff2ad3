import type { ApiResult } from './client'
import { toPage, type ServerPage } from './pages'

/** Looks for a row of a list, page by page, and reads no further than it has to. */
export async function findRow<Row>(
  read: (query: { page: number; limit: number }) => Promise<ApiResult<ServerPage<Row> | null>>,
  isWanted: (row: Row) => boolean,
): Promise<Row | undefined> {
  for (let page = 1, lastPage = 1; page <= lastPage; page++) {
    const answer = toPage<Row>((await read({ page, limit: 50 })).data)
    const found = answer.items.find(isWanted)
    if (found) return found
    lastPage = answer.lastPage
  }
  return undefined
}
