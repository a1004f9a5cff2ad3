import { presetImageUrl } from '@/services/media/imageUrls'
import type { MediaValue } from '@/services/media/records'
import { givenNameOf } from '@/services/people/names'
import type { PersonRecord } from '@/services/people/records'
import {
  entriesOf,
  firstPresent,
  toNumber,
  type Fields,
  type Id,
  type Numeric,
} from '@/services/values/fields'
import { firstImageUrl } from './pictures'

/** A chamber of commerce or a branch alliance. */
export type OrganizationKind = 'commerce' | 'branch'

type PresidentRecord = Fields<{
  /** 1 for the president; others share the office. */
  is_president: Numeric
  user_id: Id
  company_name: string
  user_job: string
  job: string
  user: PersonRecord
}>

export type OrganizationDetailRecord = Fields<{
  id: Id
  title: string
  background_icon: MediaValue | MediaValue[]
  desc: string | Fields<{ desc: string }>
  join_explain: string
  president: PresidentRecord[]
  president_desc: string
  president_rule: string
  rule: string
  user_name: string
  user_icon: MediaValue | MediaValue[]
  company_name: string
  user_job: string
  latitude: Numeric
  lat: Numeric
  longitude: Numeric
  lng: Numeric
  full_address: string
  address: string
  /** How many members it has. */
  number: Numeric
  /** The president's term. */
  begin_at: string
  end_at: string
}>

/** What the pages of an organisation show. */
export interface OrganizationDetail {
  id: Id
  title: string
  hero: string
  originalHero: string
  introductionHtml: string
  joinExplainHtml: string
  userName: string
  userIcon: string
  originalUserIcon: string
  companyName: string
  userJob: string
  presidentDescHtml: string
  latitude: number
  longitude: number
  address: string
  raw: OrganizationDetailRecord
}

const kindNames = { commerce: '商会协会', branch: '分会联盟' }

/** The entry of the president; an empty one when nobody presides. */
export function presidentOf({ president }: OrganizationDetailRecord): PresidentRecord {
  return entriesOf(president).find(({ is_president }) => Number(is_president) === 1) ?? {}
}

function normalizeDetail(
  kind: OrganizationKind,
  record: OrganizationDetailRecord,
): OrganizationDetail {
  const president = presidentOf(record)
  const originalHero = firstImageUrl(record.background_icon)
  const originalUserIcon = firstImageUrl(record.user_icon, president.user?.icon)
  const { desc } = record
  return {
    id: record.id ?? '',
    title: firstPresent(record.title) ?? kindNames[kind],
    hero: presetImageUrl(originalHero, `${kind}Hero`),
    originalHero,
    introductionHtml: (typeof desc === 'object' ? desc?.desc : desc) ?? '',
    joinExplainHtml: record.join_explain ?? '',
    userName: givenNameOf({ name: record.user_name }, president.user),
    userIcon: presetImageUrl(originalUserIcon, 'presidentAvatar'),
    originalUserIcon,
    companyName: firstPresent(record.company_name, president.company_name) ?? '',
    userJob: firstPresent(record.user_job, president.user_job, president.job) ?? '',
    presidentDescHtml: record.president_desc ?? '',
    latitude: toNumber(firstPresent(record.latitude, record.lat)),
    longitude: toNumber(firstPresent(record.longitude, record.lng)),
    address: firstPresent(record.full_address, record.address) ?? '',
    raw: record,
  }
}

export const normalizeCommerceDetail = (record: OrganizationDetailRecord = {}) =>
  normalizeDetail('commerce', record)
export const normalizeBranchDetail = (record: OrganizationDetailRecord = {}) =>
  normalizeDetail('branch', record)
