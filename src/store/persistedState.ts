import { storage } from '@/services/storage'
import type { StorePlugin } from './createStore'

/**
 * Keeps whole modules on the phone and starts them with what was kept. Other tabs of the browser keep theirs in the
 * same place: what this one has not changed, or has taken over from there, is not written. Nor is a session that is
 * still being tried, as the next start would take the member for a guest.
 */
export function persistedStatePlugin(key: string, modules: readonly string[]): StorePlugin {
  return (state) => {
    const stored = storage.get<Record<string, object>>(key, {})
    for (const name of modules) Object.assign(state[name]!, stored[name])
    const current = () => Object.fromEntries(modules.map((name) => [name, state[name]]))
    let known = JSON.stringify(current())
    return () => {
      const content = JSON.stringify(current())
      if (content === known || modules.some((name) => isTried(state[name]))) return
      try {
        if (content !== JSON.stringify(storage.get(key))) storage.set(key, current())
        known = content
      } catch {
        // A full or forbidden storage costs the memory of this change, not the change itself.
      }
    }
  }
}

const isTried = (module: { status?: unknown } = {}) => module.status === 'restoring'
