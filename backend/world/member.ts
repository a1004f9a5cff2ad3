import { companyPictures, companyTexts, type CompanyFacts } from '@/services/people/records'
import { recordWith } from '@/services/values/fields'
import { withoutTurns } from '@/shell/signs'
import type { Certification } from './certification'
import type { Video } from './content'
import { noRegion, type RegionFields } from './region'
import type { SchoolType } from './school'
import { timeText } from './time'
import type { World } from './world'

export interface Company extends RegionFields, CompanyFacts {
  /** 0 for a job that the member typed; its text stands in `job_name`. */
  job_id: number | ''
  job_name: string
  address: string
  latitude: number | ''
  longitude: number | ''
  industry_id: number | ''
  industry_name: string
  /** At most one. */
  company_video: Video[]
}

export interface Education {
  id: number
  /** The school's id. */
  education_id: number
  school_name: string
  logo: string
  type: SchoolType
  enrollment_year: number | ''
  graduate_year: number | ''
  major: string
  desc: string
}

export interface Identity {
  identity_name: string
  bg_color: string
  front_color: string
  icon: string
  url: string
}

/** The region fields are the member's home region; the company has its own. */
export interface Member extends RegionFields {
  id: number
  /** The name in Latin letters, by which a local build signs a seeded member in. */
  handle: string
  mobile: string
  name: string
  icon: string
  gender: 0 | 1 | 2
  /** 0 hidden, 1 shown to everybody, 2 shown to certified members. */
  is_show_mobile: 0 | 1 | 2
  company: Company
  /** Hobbies. */
  tag_ids: number[]
  /** The trades of the company; the first one stands in its record too. */
  industry_ids: number[]
  educations: Education[]
  certification?: Certification
  medal?: { name: string; icon: string }
  identifies: Identity[]
  /** The picture of the business card; empty until one is made. */
  card_img_url: string
  /** Follows the platform's account in WeChat, which can tell of visits. */
  is_wx_oa_bound: boolean
  /** 1 lets others see whom the member knows. */
  is_link: 0 | 1
  level: number
  balance: { total_tavlo: number; amount: number }
  inviter_id?: number
  has_rewarded_inviter: boolean
  wx_openid?: string
  apple_user?: string
  settings: Record<string, string>
  created_at: string
}

export const noCompany: Company = {
  ...noRegion,
  ...recordWith(companyTexts, () => ''),
  ...recordWith(companyPictures, () => []),
  job_id: '',
  job_name: '',
  address: '',
  latitude: '',
  longitude: '',
  industry_id: '',
  industry_name: '',
  company_video: [],
}

/** Copied whole and then changed: filled field by field, a crowd of members would take a hundred times as long. */
const unknownMember: Omit<Member, 'id'> = {
  ...noRegion,
  handle: '',
  mobile: '',
  name: '',
  icon: '',
  gender: 0,
  is_show_mobile: 1,
  company: noCompany,
  tag_ids: [],
  industry_ids: [],
  educations: [],
  identifies: [],
  card_img_url: '',
  is_wx_oa_bound: false,
  is_link: 1,
  level: 1,
  balance: { total_tavlo: 0, amount: 0 },
  inviter_id: undefined,
  has_rewarded_inviter: false,
  settings: {},
  created_at: '',
}

/** Adds a member who has given nothing but a mobile number. */
export function registerMember(world: World, mobile: string, inviter_id?: number): Member {
  return world.members.add({
    ...unknownMember,
    mobile,
    company: { ...noCompany },
    tag_ids: [],
    industry_ids: [],
    educations: [],
    identifies: [],
    balance: { total_tavlo: 0, amount: 0 },
    inviter_id,
    settings: { recommendContent: '1', visitNotify: '1', defaultUserMap: '0' },
    created_at: timeText(world.now()),
  })
}

/** What others read where a member is named. Who has just signed up may have given no name yet. */
export const nameOf = ({ name }: Member): string => withoutTurns(name).trim() || 'Tavlo用户'

export const isCertified = (member: Member) => member.certification?.status === 2

/** Publishing and certifying ask for these first. */
export const isProfileComplete = ({ name, company }: Member) =>
  [name, company.company_name, company.job_name, company.address].every(Boolean)

/** Whether a search for a name, a company or a job finds the member. */
export const isFoundBy = ({ name, company }: Member, keyword: string) =>
  [name, company.company_name, company.job_name].some((text) => text.includes(keyword))

/** A seeded member; a misspelt handle is a mistake in the seed. */
export function memberCalled(world: World, handle: string): Member {
  const member = world.members.find((candidate) => candidate.handle === handle)
  if (!member) throw new Error(`There is no member "${handle}"`)
  return member
}

export function memberWithMobile(world: World, mobile: string): Member | undefined {
  return world.members.find((member) => member.mobile === mobile)
}

/** The mobile number as far as the viewer may see it. */
export function visibleMobile(member: Member, viewer: Member | undefined): string {
  const isVisible =
    member.id === viewer?.id ||
    member.is_show_mobile === 1 ||
    (member.is_show_mobile === 2 && viewer !== undefined && isCertified(viewer))
  return isVisible ? member.mobile : ''
}

const isOther = (viewer: Member | undefined, member: Member): viewer is Member =>
  viewer !== undefined && viewer.id !== member.id

/** Both come from the same city. */
export const areFellows = (viewer: Member | undefined, member: Member) =>
  isOther(viewer, member) && viewer.city_id !== '' && viewer.city_id === member.city_id

export const areSchoolmates = (viewer: Member | undefined, member: Member) =>
  isOther(viewer, member) &&
  viewer.educations.some((mine) =>
    member.educations.some((theirs) => theirs.school_name === mine.school_name),
  )
