/** An answer that a test forces on the next calls of a path. */
export interface Trouble {
  path: string
  status?: number
  code?: number
  message?: string
  data?: unknown
  /** Milliseconds before the answer. */
  delay?: number
  /** The call does its work all the same: only its answer is late or another one. */
  isAfterwards?: boolean
  /** How many calls it meets. */
  times: number
}

/** The trouble that a call of a path meets, used up by one call. */
export function nextTrouble({ troubles }: { troubles: Trouble[] }, path: string): Trouble | undefined {
  const trouble = troubles.find((one) => path === one.path || path.startsWith(`${one.path}/`))
  if (!trouble) return undefined
  trouble.times -= 1
  if (trouble.times === 0) troubles.splice(troubles.indexOf(trouble), 1)
  return trouble
}
