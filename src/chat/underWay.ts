import { on } from '@/shell/events'

/** What is being sent or uploaded. */
const tasks = new Set<Promise<unknown>>()

on('chat.forget', () => tasks.clear())

export function noteUnderWay<T>(task: Promise<T>): Promise<T> {
  const end = () => tasks.delete(task)
  tasks.add(task)
  task.then(end, end)
  return task
}

export async function whenNothingIsUnderWay(): Promise<void> {
  while (tasks.size) await Promise.allSettled(tasks)
}
