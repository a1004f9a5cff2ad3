/** Starts a task of the phone; a call that throws has not begun, which is told by this message. */
export function begin<T>(task: () => Promise<T>, message: string): Promise<T> {
  try {
    return task()
  } catch (cause) {
    throw new Error(message, { cause })
  }
}
