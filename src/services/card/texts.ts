import type { TagRecord } from '@/services/catalog/api'
import { entriesOf, toText, type Numeric } from '@/services/values/fields'
import type { CardDetail, CardEntries } from './records'

/** What a card says, on its page as well as in its pictures. */

interface MobileRecord {
  mobile?: string | null
  is_show_mobile?: Numeric | null
}

/** Stands in place of a number that its owner hides. */
export const hiddenMobile = '用户已隐藏'

/** Whoever gets a card by its code gets the number too. */
export function cardMobileText({ mobile, is_show_mobile }: MobileRecord, { fromShareCode = false } = {}): string {
  const isHidden = is_show_mobile != null && Number(is_show_mobile) === 0
  return isHidden && !fromShareCode ? hiddenMobile : toText(mobile).trim()
}

/** Members who have given no name are called after the app. */
export function realNameOrEmpty(name: unknown): string {
  const text = toText(name).trim()
  return text.includes('Tavlo人脉') ? '' : text
}

const tagName = ({ tag, tag_name, name }: TagRecord) => tag?.tag_name || tag_name || name

export function cardIndustryText({ user_tag, user_tag_str, company }: CardDetail): string {
  const names = entriesOf(user_tag).map(tagName).filter(Boolean)
  return names.join('/') || user_tag_str || company?.industry_name || ''
}

const entryKeys = {
  nearby: ['nearby', 'nearby_map', 'around_map'],
  privateMap: ['private', 'private_map', 'ai_map'],
}

/** Whether a card that was handed out by a code offers the way to a map. */
export function offersEntry(entries: CardEntries | null | undefined, entry: keyof typeof entryKeys): boolean {
  const keys = entryKeys[entry]
  const isOn = (value: Numeric | null | undefined) => value != null && Number(value) !== 0
  if (!entries || typeof entries !== 'object') return false
  if (!Array.isArray(entries)) return keys.some((key) => isOn(entries[key]))
  return entriesOf(entries).some((row) => {
    if (typeof row === 'string') return keys.includes(row)
    const key = row.key || row.type || row.code || row.name || ''
    return keys.includes(key) && isOn(row.enabled ?? row.status ?? row.value ?? 1)
  })
}
