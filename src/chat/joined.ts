import { noteMember } from './state'

/** Whoever calls while the task runs gets the same run, unless it is another member's. */
export function joined<T>(task: () => Promise<T>): () => Promise<T> {
  let running: { isOwn: () => boolean; result: Promise<T> } | undefined
  return () => {
    if (running?.isOwn()) return running.result
    const run = { isOwn: noteMember(), result: task() }
    running = run
    const end = () => {
      if (running === run) running = undefined
    }
    run.result.then(end, end)
    return run.result
  }
}
