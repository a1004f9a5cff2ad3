import { storage } from '@/services/storage'
import type { StorePlugin } from './createStore'

/**
 * Keeps whole modules on the phone and starts them with what was kept. Other tabs of the browser keep theirs in the
 * same place: what this one has not changed, or has taken over from there, is not written.
 */
export function persistedStatePlugin(key: string, modules: readonly string[]): StorePlugin {
  return (state) => {
    const stored = storage.get<Record<string, object>>(key, {})
    for (const name of modules) Object.assign(state[name]!, stored[name])
    const current = () => Object.fromEntries(modules.map((name) => [name, state[name]]))
    let known = contentOf(current())
    return () => {
      const content = contentOf(current())
      if (content === known) return
      try {
        if (content !== contentOf(storage.get(key))) storage.set(key, current())
        known = content
      } catch {
        // A full or forbidden storage costs the memory of this change, not the change itself.
      }
    }
  }
}

/** Without the status, which each tab finds out for itself when it opens. */
function contentOf(record: unknown): string {
  return JSON.stringify(record, (field, value) => (field === 'status' ? undefined : value))
}
