/**
 * Rules by which server records are read. The server sends one kind of record in several shapes,
 * so a view model takes each field from the first candidate that is present.
 */

/** An id as the server sends it. */
export type Id = number | string

/** A number or a flag, which the server sends as a text in places. */
export type Numeric = number | string | boolean

/** Fields of a server record: any of them can be missing or null. */
export type Fields<T> = { [K in keyof T]?: T[K] | null }

/** The first value that is neither missing nor ""; 0, false, blanks and empty lists are present. */
export function firstPresent<T extends unknown[]>(
  ...values: T
): NonNullable<T[number]> | undefined {
  return values.find((value): value is NonNullable<T[number]> => value != null && value !== '')
}

/** The first text that is not blank, trimmed. */
export function firstText(...values: unknown[]): string | undefined {
  return values.map((value) => (typeof value === 'string' ? value.trim() : '')).find(Boolean)
}

/** The value as a number, 0 when it is none. */
export function toNumber(value: unknown): number {
  return Number(value) || 0
}

/** The value as a text, "" when it is missing. */
export function toText(value: unknown): string {
  return String(value ?? '')
}

/** The entries of a list that may be missing, without empty ones. */
export function entriesOf<T>(list: readonly T[] | null | undefined): NonNullable<T>[] {
  return Array.isArray(list) ? list.filter((entry): entry is NonNullable<T> => entry != null) : []
}

/** A record that has something under each of the names. */
export const recordWith = <Name extends string, Value>(names: readonly Name[], valueOf: (name: Name) => Value) =>
  Object.fromEntries(names.map((name) => [name, valueOf(name)])) as Record<Name, Value>

/** The fields of a value that may be no record. */
export function fieldsOf(value: unknown): Record<string, unknown> {
  return typeof value === 'object' && value !== null ? (value as Record<string, unknown>) : {}
}

/** What a text says as JSON; nothing when it is none. */
export function parseJson(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return undefined
  }
}

/** The entries of a list, or of a text that joins them with commas. */
export function splitList(value: unknown): string[] {
  if (Array.isArray(value)) return value.filter(Boolean)
  const entries = String(value || '').split(',')
  return entries.map((entry) => entry.trim()).filter(Boolean)
}
