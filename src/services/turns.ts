const tails = new Map<string, Promise<unknown>>()

/** Runs tasks with the same key one after another, the first of them at once; a failed one stops no other. */
export function inTurn<T>(key: string, task: () => Promise<T>): Promise<T> {
  const result = tails.get(key)?.then(task) ?? task()
  const leave = () => tails.get(key) === tail && tails.delete(key)
  const tail: Promise<unknown> = result.then(leave, leave)
  tails.set(key, tail)
  return result
}
