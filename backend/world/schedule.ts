import type { World } from './world'

/** Something that the world does by itself. */
export interface Task {
  at: number
  run: () => void
}

export const later = (world: World, delay: number, run: Task['run']): void =>
  void world.tasks.push({ at: world.now() + delay, run })

/** Makes up for what was to happen since the last call; nobody can tell that it comes late. */
export function runDueTasks(world: World): void {
  const isDue = ({ at }: Task) => at <= world.now()
  const due = world.tasks.filter(isDue).sort((one, other) => one.at - other.at)
  world.tasks = world.tasks.filter((task) => !isDue(task))
  for (const { run } of due) run()
}
