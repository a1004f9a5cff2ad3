import { tagsOf } from '@/services/catalog/tags'
import type { VideoRecord } from '@/services/feed/records'
import { fullSizeWechatAvatar, mediaPathOf } from '@/services/media/records'
import type { RegionRecord } from '@/services/people/records'
import { entriesOf, type Fields, type Id, type Numeric } from '@/services/values/fields'
import { parseUrlItems } from './companyVideo'
import { normalizeEducation } from './education'
import { normalizeJob, type Job, type JobRecord } from './jobs'
import { normalizeMobileVisibility } from './mobileVisibility'
import type { UserCompany, UserEducation, UserProfile } from './userApi'

/** Where the company is. A place without a region is new: the server finds the region. */
export type CompanyPlace = Pick<UserCompany, 'address' | 'longitude' | 'latitude'> & RegionRecord

/** What the server stores of a profile. Fields that are missing stay as it has them. */
export type ProfilePayload = Partial<Job> &
  CompanyPlace &
  Fields<{
    name: string
    icon: string
    is_show_mobile: Numeric
    gender: Numeric
    educations: UserEducation[]
    /** Hobbies. */
    tag_ids: Id[]
    industryTagIds: Id[]
    /** The member's home. */
    user_province: string
    user_province_id: Id
    user_city: string
    user_city_id: Id
    user_area: string
    user_area_id: Id
    company_name: string
    /** The job's name once more. */
    industry: string
    industry_id: Id
    industry_name: string
    contact_number: string
    scope: string
    other_desc: string
    environment_imgs: string[]
    product_imgs: string[]
    company_video: VideoRecord[]
    is_old: 2
  }>

/** The whole profile as the server takes it: it replaces the education history, the tags and more by what it is sent. */
export function profilePayload(profile: UserProfile): ProfilePayload {
  const company = profile.company ?? {}
  return sentFields({
    name: profile.name,
    icon: fullSizeWechatAvatar(mediaPathOf(profile.icon)),
    is_show_mobile: profile.is_show_mobile,
    gender: profile.gender,
    educations: profile.user_educations,
    tag_ids: profile.hobbies && idsOf(profile.hobbies),
    industryTagIds: profile.user_tag && idsOf(profile.user_tag),
    ...homeFields(profile),
    company_name: company.company_name,
    industry_id: company.industry_id,
    industry_name: company.industry_name,
    contact_number: company.contact_number,
    scope: company.scope,
    other_desc: company.other_desc,
    environment_imgs: company.environment_imgs,
    product_imgs: company.product_imgs,
    company_video: company.company_video == null ? undefined : parseUrlItems(company.company_video),
    ...placeOf(company),
    ...jobFields(company),
    is_old: 2,
  })
}

const idsOf = (rows: UserProfile['hobbies']) => tagsOf(rows).map(({ id }) => id)

/** A company's place has the plain names. */
export const homeFields = ({ province, province_id, city, city_id, area, area_id }: RegionRecord) => ({
  user_province: province,
  user_province_id: province_id,
  user_city: city,
  user_city_id: city_id,
  user_area: area,
  user_area_id: area_id,
})

export function jobFields(record: JobRecord) {
  const job = normalizeJob(record)
  return { ...job, industry: job.job_name }
}

export function placeOf(company?: UserCompany | null): CompanyPlace {
  const { address, longitude, latitude, province, province_id, city, city_id, area, area_id } = company ?? {}
  return { address, longitude, latitude, province, province_id, city, city_id, area, area_id }
}

/** Without what isn't known. */
export const sentFields = (payload: ProfilePayload) =>
  Object.fromEntries(Object.entries(payload).filter(([, value]) => value != null)) as ProfilePayload

/** Rows without a school are no education. */
export function normalizeProfilePayload(payload: ProfilePayload): ProfilePayload {
  const { is_show_mobile, educations } = payload
  return {
    ...payload,
    ...('is_show_mobile' in payload && {
      is_show_mobile: normalizeMobileVisibility(is_show_mobile),
    }),
    ...('educations' in payload && {
      educations: entriesOf(educations)
        .map(normalizeEducation)
        .filter(({ education_id }) => education_id !== ''),
    }),
  }
}
