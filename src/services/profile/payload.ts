import { tagsOf } from '@/services/catalog/tags'
import type { VideoRecord } from '@/services/feed/records'
import { fullSizeWechatAvatar, mediaPathOf } from '@/services/media/records'
import type { RegionRecord } from '@/services/people/records'
import { entriesOf, type Fields, type Id, type Numeric } from '@/services/values/fields'
import { normalizeEducation } from './education'
import { normalizeJob, type Job, type JobRecord } from './jobs'
import { normalizeMobileVisibility } from './mobileVisibility'
import type { UserCompany, UserEducation, UserProfile } from './userApi'

/** Where the company is. A place without a region is new: the server finds the region. */
export type CompanyPlace = Pick<UserCompany, 'address' | 'longitude' | 'latitude'> & RegionRecord

/** What the server stores of a profile. Fields that are missing stay as it has them. */
export type ProfilePayload = Job &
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

/** What a form changes. Without a place or a job from the form the company keeps its own. */
export type ProfileEdits = Omit<ProfilePayload, keyof Job | keyof CompanyPlace | 'industry' | 'is_old'> & {
  place?: CompanyPlace
  job?: JobRecord
}

/**
 * The whole body that saves the changes of any form: the server replaces the education history and the tags by
 * what it is sent, so what the form doesn't show is carried over.
 */
export function profilePayload(
  profile: UserProfile,
  { place = placeOf(profile.company), job: chosenJob, ...edits }: ProfileEdits,
): ProfilePayload {
  const company = profile.company ?? {}
  const job = normalizeJob(chosenJob ?? company)
  return withoutUnknown({
    name: profile.name,
    is_show_mobile: profile.is_show_mobile,
    gender: profile.gender,
    educations: profile.user_educations,
    tag_ids: profile.hobbies && idsOf(profile.hobbies),
    industryTagIds: profile.user_tag && idsOf(profile.user_tag),
    company_name: company.company_name,
    industry_id: company.industry_id,
    industry_name: company.industry_name,
    contact_number: company.contact_number,
    scope: company.scope,
    other_desc: company.other_desc,
    ...place,
    ...edits,
    icon: fullSizeWechatAvatar(edits.icon ?? mediaPathOf(profile.icon)),
    ...job,
    industry: job.job_name,
    is_old: 2,
  })
}

const idsOf = (rows: UserProfile['hobbies']) => tagsOf(rows).map(({ id }) => id)

export function placeOf(company?: UserCompany | null): CompanyPlace {
  const { address, longitude, latitude, province, province_id, city, city_id, area, area_id } = company ?? {}
  return { address, longitude, latitude, province, province_id, city, city_id, area, area_id }
}

const withoutUnknown = (payload: ProfilePayload) =>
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
