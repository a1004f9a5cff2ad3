/** An answer that a test forces on the next calls of a path. */
export interface Trouble {
  path: string
  status?: number
  code?: number
  message?: string
  data?: unknown
  /** Milliseconds before the answer. */
  delay?: number
  /** How many calls it meets. */
  times: number
}
