import { ShellError } from './errors'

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
  const text = JSON.stringify(value ?? null)
  try {
    localStorage.setItem(prefix + key, text)
  } catch (cause) {
    throw storageFailure('setStorage', cause)
  }
}

/** Browsers tell in English that they have no room, or keep nothing. */
export function storageFailure(call: string, cause: unknown): ShellError {
  const { name, message } = (cause ?? {}) as Partial<Error>
  const text = name === 'QuotaExceededError' ? '手机存储空间不足，请清理后重试' : '手机存储暂时无法使用'
  return new ShellError(`${call}:fail ${message ?? 'storage is out of reach'}`, text, { cause })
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

/** Tells when another tab of the browser has changed the value; its key can depend on who is signed in. */
export function onForeignChange(key: () => string, listener: () => void): void {
  window.addEventListener('storage', (event) => {
    if (event.key === prefix + key()) listener()
  })
}

/** Tells which value another tab of the browser has removed. */
export function onForeignRemoval(listener: (key: string) => void): void {
  window.addEventListener('storage', ({ key, newValue }) => {
    if (key?.startsWith(prefix) && newValue === null) listener(key.slice(prefix.length))
  })
}
