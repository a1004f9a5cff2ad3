/** Gives up on a task that takes longer than the limit in milliseconds; some phones never answer. */
export async function withTimeLimit<T>(
  task: Promise<T>,
  limit: number,
  failure: () => Error,
): Promise<T> {
  let timer: ReturnType<typeof setTimeout> | undefined
  const expiry = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(failure()), limit)
  })
  try {
    return await Promise.race([task, expiry])
  } finally {
    clearTimeout(timer)
  }
}
