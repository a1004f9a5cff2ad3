import { storage } from '@/services/storage'
import type { StorePlugin } from './createStore'

/** Keeps whole modules on the phone and starts them with what was kept. */
export function persistedStatePlugin(key: string, modules: readonly string[]): StorePlugin {
  return (state) => {
    const stored = storage.get<Record<string, object>>(key, {})
    for (const name of modules) Object.assign(state[name]!, stored[name])
    return () => {
      try {
        storage.set(key, Object.fromEntries(modules.map((name) => [name, state[name]])))
      } catch {
        // A full or forbidden storage costs the memory of this change, not the change itself.
      }
    }
  }
}
