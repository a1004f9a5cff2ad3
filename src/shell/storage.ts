/**
 * The phone's key-value store. Values keep their type. Reads and writes can fail: the browser may forbid
 * storage or run out of it.
 */
const prefix = 'kv:'

export function readValue(key: string): unknown {
  const text = localStorage.getItem(prefix + key)
  return text === null ? undefined : JSON.parse(text)
}

export function writeValue(key: string, value: unknown): void {
  localStorage.setItem(prefix + key, JSON.stringify(value ?? null))
}

export function removeValue(key: string): void {
  localStorage.removeItem(prefix + key)
}

/** None where storage is forbidden: nothing can have been stored. */
export function storedKeys(): string[] {
  try {
    return Object.keys(localStorage)
      .filter((key) => key.startsWith(prefix))
      .map((key) => key.slice(prefix.length))
  } catch {
    return []
  }
}
