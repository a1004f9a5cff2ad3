/** A copy of what JSON can tell; null for what is missing. */
export function deepCopy<T>(value: T): T
export function deepCopy(value: unknown): unknown {
  return value == null ? null : JSON.parse(JSON.stringify(value))
}
