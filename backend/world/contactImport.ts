/** A spreadsheet of contacts on its way into a member's book. */
export interface ContactImport {
  id: number
  owner_id: number
  status: 'running' | 'completed' | 'failed'
  percentage: number
  /** Rows that have become contacts. */
  count: number
  failure_count: number
  /** What was wrong with the first rows that failed, or with the whole file. */
  failure_reasons: string[]
}
