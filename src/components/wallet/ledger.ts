import type { LedgerRecord } from '@/services/rankings/records'
import { withoutSeconds } from '@/services/values/dates'
import { firstPresent, toText } from '@/services/values/fields'

/** Something that points or coins were given or taken for. */
export interface LedgerEntry {
  name: string
  /** "+" or "-". */
  sign: string
  amount: string
  time: string
  isBooked: boolean
}

export function toLedgerEntry(record: LedgerRecord, unnamed: string): LedgerEntry {
  const { name, title, remark, type, amount, price, value, updated_at, created_at, status } = record
  return {
    name: firstPresent(name, title, remark) ?? unnamed,
    sign: Number(type) === 1 ? '+' : '-',
    amount: toText(firstPresent(amount, price, value) ?? 0),
    time: withoutSeconds(firstPresent(updated_at, created_at)),
    isBooked: toText(status) !== '0',
  }
}

/** "王*明": what others may read of a name beside what its owner has. */
export function maskWalletName(name: string): string {
  const letters = [...name.trim()]
  if (letters.length < 3) return letters.map((letter, index) => (index ? '*' : letter)).join('')
  return letters[0]! + '*'.repeat(Math.min(3, letters.length - 2)) + letters.at(-1)!
}
