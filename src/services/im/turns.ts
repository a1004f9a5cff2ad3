/** Runs tasks with the same key one after another; a failed one stops no other. */
const tails = new Map<string, Promise<unknown>>()

export function inTurn<T>(key: string, task: () => Promise<T>): Promise<T> {
  const result = (tails.get(key) ?? Promise.resolve()).then(task)
  const tail = result.catch(() => {})
  tails.set(key, tail)
  void tail.then(() => tails.get(key) === tail && tails.delete(key))
  return result
}
