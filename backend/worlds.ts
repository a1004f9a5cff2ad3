import type { World } from './world'

const keptWorlds = 20

/** Worlds by name: made when first asked for, forgotten when others have been used since. */
export function worldKeeper(create: () => World) {
  const worlds = new Map<string, World>()
  return (name: string): World => {
    const world = worlds.get(name) ?? create()
    worlds.delete(name)
    worlds.set(name, world)
    if (worlds.size > keptWorlds) worlds.delete(worlds.keys().next().value ?? name)
    return world
  }
}
