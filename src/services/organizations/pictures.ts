import { addressOf } from '@/services/media/records'
import { toText } from '@/services/values/fields'

/** Pictures of organisations, which may lie on servers without encryption. */

const imageUrlOf = (value: unknown): string => toText(addressOf(value) || '')

/** The first value with an address; the first entry stands for a list. */
export function firstImageUrl(...values: unknown[]): string {
  const urls = values.map((value) => imageUrlOf(Array.isArray(value) ? value[0] : value))
  return urls.find(Boolean) ?? ''
}
