import { Refusal } from '../refusal'
import { pointOf, type Point } from '../world/place'
import type { Call } from './context'

export type Fields = Record<string, unknown>

export const isRecord = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/** The JSON record that a request carries; an empty body is an empty record. */
export async function bodyOf(c: Call): Promise<Fields> {
  const text = await c.req.text()
  if (!text) return {}
  try {
    const body: unknown = JSON.parse(text)
    if (isRecord(body)) return body
  } catch {
    // Refused below, like any other body that is no record.
  }
  throw new Refusal('请求内容格式错误')
}

export const textOf = (value: unknown): string =>
  typeof value === 'string' || typeof value === 'number' ? String(value).trim() : ''

export const listOf = (value: unknown): unknown[] => (Array.isArray(value) ? value : [])

/** The id in a key of a shared link. */
export const idIn = (key: unknown): string => Buffer.from(textOf(key), 'base64').toString()

export const idsOf = (value: unknown): number[] =>
  listOf(value).map(Number).filter(Number.isInteger)

export const textsOf = (value: unknown): string[] => listOf(value).map(textOf).filter(Boolean)

/** Where the phone is, if it tells. */
export const originOf = (c: Call): Point | undefined =>
  pointOf({ latitude: c.req.query('lat'), longitude: c.req.query('lng') })

/** One page of the rows, as the request's `page` and `limit` ask for it. */
export function pageOf<Row, Shown>(c: Call, rows: Row[], show: (row: Row) => Shown) {
  const limit = Math.floor(Number(c.req.query('limit'))) || 10
  const current_page = Math.max(1, Math.floor(Number(c.req.query('page'))) || 1)
  return {
    data: rows.slice((current_page - 1) * limit, current_page * limit).map(show),
    current_page,
    last_page: Math.max(1, Math.ceil(rows.length / limit)),
    total: rows.length,
  }
}
