import type { ContactRecord } from '@/services/contacts/records'
import { presetImageUrl } from '@/services/media/imageUrls'
import { nameOf } from '@/services/people/names'
import { firstPresent, toNumber, type Fields, type Id, type Numeric } from '@/services/values/fields'
import { cityAreaText } from '@/services/values/places'
import { firstImageUrl } from './pictures'

type MapMemberRecord = ContactRecord & Fields<{ is_my_collect: Numeric }>

/** A member of a branch on its map. */
export interface BranchMapMember {
  id: Id
  userId: Id
  name: string
  avatar: string
  originalAvatar: string
  companyName: string
  job: string
  location: string
  latitude: number
  longitude: number
  isCollected: boolean
  raw: MapMemberRecord
}

export function normalizeBranchMapMember(record: MapMemberRecord = {}): BranchMapMember {
  const user = record.user ?? {}
  const company = record.company ?? user.company ?? {}
  const originalAvatar = firstImageUrl(user.icon, record.icon)
  return {
    id: firstPresent(record.id, record.user_id, user.id) ?? '',
    userId: firstPresent(record.user_id, user.id) ?? '',
    name: nameOf(user, record),
    avatar: presetImageUrl(originalAvatar, 'branchMapAvatar'),
    originalAvatar,
    companyName: firstPresent(company.company_name, record.company_name, user.company_name) ?? '',
    job: firstPresent(company.job_name, record.job_name, user.job_name) ?? '',
    location: cityAreaText(record),
    latitude: toNumber(firstPresent(record.latitude, company.latitude)),
    longitude: toNumber(firstPresent(record.longitude, company.longitude)),
    isCollected: toNumber(record.is_my_collect) === 1,
    raw: record,
  }
}
