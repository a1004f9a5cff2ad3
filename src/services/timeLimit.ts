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

/** The same for a step that is only now taken; the message is for members. */
export function withTimeout<T>(
  task: () => T | Promise<T>,
  message: string,
  milliseconds: number,
): Promise<T> {
  return withTimeLimit((async () => task())(), milliseconds, () => new Error(message))
}
