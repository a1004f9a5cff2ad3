import { storage } from '@/services/storage'
import type { StorePlugin } from './createStore'

/**
 * Keeps whole modules on the phone and starts them with what was kept. They are written only when they have changed,
 * as other tabs of the browser keep theirs in the same place.
 */
export function persistedStatePlugin(key: string, modules: readonly string[]): StorePlugin {
  return (state) => {
    const stored = storage.get<Record<string, object>>(key, {})
    for (const name of modules) Object.assign(state[name]!, stored[name])
    const current = () => Object.fromEntries(modules.map((name) => [name, state[name]]))
    let kept = JSON.stringify(current())
    return () => {
      const changed = JSON.stringify(current())
      if (changed === kept) return
      try {
        storage.set(key, current())
        kept = changed
      } catch {
        // A full or forbidden storage costs the memory of this change, not the change itself.
      }
    }
  }
}
