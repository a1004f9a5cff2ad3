import type { World } from './world'

const keptWorlds = 20

/** The world of this name, or the one of all who name none. */
export type WorldKeeper = (name?: string) => World

/** Worlds by name: made when first asked for, forgotten when others have been used since. */
export function worldKeeper(create: () => World): WorldKeeper {
  const worlds = new Map<string, World>()
  return (name = 'default') => {
    const world = worlds.get(name) ?? create()
    worlds.delete(name)
    worlds.set(name, world)
    if (worlds.size > keptWorlds) worlds.delete(worlds.keys().next().value ?? name)
    return world
  }
}
