/** The tabs of a browser share what the phone keeps. Old phones don't tell one what another does. */
const locks = (): LockManager | undefined => navigator.locks

/** Lets the other tabs know of a task until the returned function is called, or this tab ends. */
export function announceTask(name: string): () => void {
  let end = () => {}
  const ended = new Promise<void>((resolve) => (end = resolve))
  void locks()?.request(name, { mode: 'shared' }, () => ended)
  return end
}

export async function isAnnounced(name: string): Promise<boolean> {
  const { held = [] } = (await locks()?.query()) ?? {}
  return held.some((task) => task.name === name)
}
