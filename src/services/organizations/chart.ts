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
import type { OrganizationDetail, OrganizationKind } from './detail'
import { firstImageUrl } from './pictures'

/** The people of an organisation, from its president down. */

export type ChartRecord = Fields<{
  id: Id
  /** Members of one rank share it; the president has the smallest. */
  sort: Numeric
  user_id: Id
  user: PersonRecord
  name: string
  user_icon: MediaValue | MediaValue[]
  job: string
  user_job: string
  company_name: string
  is_president: Numeric
  /** 1 for a friend of the reader's. */
  is_friends: Numeric
  branch_id: Id
  commerce_club_id: Id
  im_info: PersonRecord['im_info']
}>

export interface OrganizationMember {
  id: Id
  userId: Id
  name: string
  avatar: string
  originalAvatar: string
  job: string
  companyName: string
  isPresident: boolean
  isFriend: boolean
  organizationId: Id
  imInfo: PersonRecord['im_info'] | null
  raw: ChartRecord
}

export interface OrganizationChartRow {
  sort: number
  members: OrganizationMember[]
}

const isPresident = (row: ChartRecord) => toNumber(row.is_president) === 1

/** A president who isn't a member of the platform is known from the organisation itself. */
function personOf(row: ChartRecord, detail: OrganizationDetail): PersonRecord {
  if (row.user) return row.user
  return isPresident(row) ? { name: detail.userName, icon: detail.originalUserIcon } : {}
}

function buildChart(
  kind: OrganizationKind,
  rows: ChartRecord[] | null | undefined,
  detail: OrganizationDetail,
): OrganizationChartRow[] {
  const chart = new Map<number, OrganizationMember[]>()
  for (const row of entriesOf(rows)) {
    const person = personOf(row, detail)
    if (kind === 'commerce' && !givenNameOf(person)) continue
    const sort = toNumber(row.sort)
    const members = chart.get(sort) ?? []
    const member = toMember(kind, row, person, detail)
    members.push({ ...member, id: member.id || `${sort}-${members.length}` })
    chart.set(sort, members)
  }
  return [...chart]
    .map(([sort, members]) => ({ sort, members }))
    .sort((one, other) => one.sort - other.sort)
}

function toMember(
  kind: OrganizationKind,
  row: ChartRecord,
  person: PersonRecord,
  detail: OrganizationDetail,
): OrganizationMember {
  const isBranch = kind === 'branch'
  const originalAvatar = firstImageUrl(person.icon, isBranch ? row.user_icon : person.avatar)
  const job = isBranch ? firstPresent(row.job, row.user_job, person.job_name) : row.job
  return {
    id: row.id ?? '',
    userId: firstPresent(row.user_id, person.id) ?? 0,
    name: givenNameOf(person, row) || '--',
    avatar: presetImageUrl(originalAvatar, `${kind}Member`),
    originalAvatar,
    job: job ?? '',
    companyName: firstPresent(row.company_name, person.company_name) ?? '',
    isPresident: isPresident(row),
    isFriend: toNumber(row.is_friends) === 1,
    organizationId: firstPresent(isBranch ? row.branch_id : row.commerce_club_id, detail.id) ?? '',
    imInfo: row.im_info ?? person.im_info ?? null,
    raw: row,
  }
}

/** Leaves out whose name isn't known. */
export const buildCommerceOrgChart = (
  rows: ChartRecord[] | null | undefined,
  detail: OrganizationDetail,
) => buildChart('commerce', rows, detail)

export const buildBranchOrgChart = (
  rows: ChartRecord[] | null | undefined,
  detail: OrganizationDetail,
) => buildChart('branch', rows, detail)
