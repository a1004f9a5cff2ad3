/*
 * Turns a server record of an organisation into a flat card, with defaults for what is missing.
 * toOrganizationCard first settles on one president record, then fills many of the fields with the
 * first of several alternatives that is present. The organisation's own user_ fields come before
 * those of the president record. The server record stays on the card as raw, as the same object
 * and not a copy.
 */
import { presetImageUrl } from '@/services/media/imageUrls'
import { firstImage, type MediaValue } from '@/services/media/records'
import { givenNameOf } from '@/services/people/names'
import type { PersonRecord } from '@/services/people/records'
import { fieldsOf, firstPresent, toNumber, type Fields, type Id, type Numeric } from '@/services/values/fields'
import { distanceText } from '@/services/values/places'
import { htmlToPlainText } from '@/services/values/texts'

/** Cards of chambers of commerce and branch alliances. */

type Description = string | Fields<{ desc: string; content: string; title: string }>

export type OrganizationRecord = Fields<{
  id: Id
  title: string
  company_name: string
  show_desc: Description
  desc: Description
  company_desc: Description
  city: string
  area: string
  province: string
  full_address: string
  address: string
  number: Numeric
  distance: Numeric
  /**
   * Either one person or a list, of which presidentOf reads the first entry.
   */
  president: PersonRecord | PersonRecord[]
  user: PersonRecord
  user_id: Id
  user_name: string
  user_job: string
  user_icon: MediaValue
  is_add: Numeric
  latitude: Numeric
  longitude: Numeric
}>

export interface OrganizationCard {
  id?: Id | null
  name: string
  description: string
  city: string
  address: string
  members: number
  distance: string
  president: string
  presidentRole: string
  presidentUserId: Id
  avatar: string
  joined: boolean
  latitude: number | null
  longitude: number | null
  raw: OrganizationRecord
}

export function toOrganizationCard(record: OrganizationRecord): OrganizationCard {
  const president = presidentOf(record)
  // descriptionOf may answer "" when no text is left, so its default needs ||, where ?? is enough
  // for the others.
  return {
    id: record.id,
    name: firstPresent(record.title, record.company_name) ?? '未命名组织',
    description: descriptionOf(record) || '暂无组织简介',
    city: firstPresent(record.city, record.area, record.province) ?? '',
    address: firstPresent(record.full_address, record.address) ?? '',
    members: toNumber(record.number),
    distance: distanceText(record.distance),
    president: givenNameOf({ name: record.user_name }, president),
    presidentRole: firstPresent(record.user_job, president.job_name) ?? '',
    presidentUserId: firstPresent(record.user_id, president.id) ?? '',
    avatar: presetImageUrl(firstImage(record.user_icon, president.icon), 'organization'),
    joined: Boolean(record.is_add),
    latitude: toCoordinate(record.latitude),
    longitude: toCoordinate(record.longitude),
    raw: record,
  }
}

/**
 * An empty list has no first entry, so user steps in just as for a missing president. The last
 * resort {} lets the caller read fields without a check.
 */
function presidentOf({ president, user }: OrganizationRecord): PersonRecord {
  return (Array.isArray(president) ? president[0] : president) ?? user ?? {}
}

/**
 * Picks the field first and then the text within it: { desc: '', content: '<p>简介</p>' } gives
 * content, and so 简介 once the tags are gone. A plain string is used whole.
 */
function descriptionOf(record: OrganizationRecord): string {
  const source = firstPresent(record.show_desc, record.desc, record.company_desc)
  const { desc, content, title } = fieldsOf(source)
  return htmlToPlainText(typeof source === 'string' ? source : firstPresent(desc, content, title))
}

/**
 * Number('') is 0, a real coordinate, so a blank must be caught before the conversion. "22.5"
 * becomes 22.5, and a 0 from the server is kept.
 */
function toCoordinate(value: Numeric | null | undefined): number | null {
  return value == null || value === '' ? null : Number(value)
}
