import type { MediaValue } from '@/services/media/records'
import type { Fields, Id, Numeric } from '@/services/values/fields'

/** Records that several kinds of server records hold. */

export interface Achievement {
  achievement?: { icon?: string | null } | null
  icon?: string | null
}

/** What the badge of an avatar is drawn from. */
export interface AvatarUser {
  user_achievement?: Achievement | null
  /** The same record in records that carry the other spelling. */
  userAchievement?: Achievement | null
  is_auth?: Numeric | null
}

/** A chip that tells who a member is. */
export interface IdentityTag {
  identity_name: string
  bg_color?: string
  front_color?: string
  icon?: string
  url?: string
}

/** Where a member comes from, or where a company is. */
export type RegionRecord = Fields<{
  province: string
  province_id: Id
  city: string
  city_id: Id
  area: string
  area_id: Id
}>

export type CompanyRecord = Fields<{
  job_name: string
  company_name: string
  address: string
  full_address: string
  latitude: Numeric
  longitude: Numeric
}>

/**
 * What a member tells of the company in words and in pictures. Records, forms, saves and the local server follow from
 * these names.
 */
export const companyTexts = ['company_name', 'contact_number', 'scope', 'other_desc'] as const
export const companyPictures = ['environment_imgs', 'product_imgs'] as const
export type CompanyFacts = Record<(typeof companyTexts)[number], string> &
  Record<(typeof companyPictures)[number], string[]>

/** A keyword to complete what somebody types into a search for people. */
export type KeywordRecord = Fields<{
  keyword: string
  /** What it was found in, such as "name_company", and the group of it, such as "company" or "公司". */
  type: string
  group: string
  group_label: string
}>

export type PersonRecord = Fields<{
  id: Id
  user_id: Id
  operation_user_id: Id
  name: string
  nickname: string
  icon: MediaValue
  avatar: MediaValue
  province: string
  city: string
  area: string
  address: string
  job_name: string
  company_name: string
  company: CompanyRecord
  user_achievement: Achievement
  is_auth: Numeric
  im_info: Fields<{ accid: Id; user_id: Id }>
}>
