import type { Tag } from '@/services/catalog/api'
import { tagsOf } from '@/services/catalog/tags'
import type { VideoRecord } from '@/services/feed/records'
import { fullSizeWechatAvatar, mediaPathOf } from '@/services/media/records'
import type { PickedVideo } from '@/services/mediaPicker'
import { companyPictures, companyTexts, type RegionRecord } from '@/services/people/records'
import { changedFields } from '@/services/request/saveChanges'
import { entriesOf, recordWith, toText, type Fields, type Id, type Numeric } from '@/services/values/fields'
import { parseUrlItems } from './companyVideo'
import { normalizeEducation } from './education'
import { normalizeJob, type JobSelection } from './jobs'
import { normalizeMobileVisibility } from './mobileVisibility'
import type { UserCompany, UserEducation, UserProfile } from './userApi'

/** Where the company is. A place without a region is new: the server finds the region. */
export type CompanyPlace = Pick<UserCompany, 'address' | 'longitude' | 'latitude'> & RegionRecord

/**
 * A profile as it is saved: whole, as the server replaces lists and more by what it is sent. Only what the app doesn't
 * know is left out, and stays as the server has it.
 */
export type ProfilePayload = Omit<UserCompany, 'full_address' | 'company_video'> & {
  /** The member's home. */
  [Name in keyof RegionRecord as `user_${Name}`]: RegionRecord[Name]
} & Fields<{
    name: string
    icon: string
    is_show_mobile: Numeric
    gender: Numeric
    educations: UserEducation[]
    /** Hobbies. */
    tag_ids: Id[]
    industryTagIds: Id[]
    /** The job's name once more. */
    industry: string
    company_video: VideoRecord[]
    is_old: 2
  }>

/** A field of the form. */
interface Field<Value> {
  /** Where the server's record has it. */
  source(profile: UserProfile): unknown
  read(profile: UserProfile): Value
  /** As it is saved. */
  write(value: Value): ProfilePayload
}

const field = <Source, Value>(
  source: (profile: UserProfile) => Source,
  read: (value: Source) => Value,
  write: (value: Value) => ProfilePayload,
): Field<Value> => ({ source, read: (profile) => read(source(profile)), write })

const idsOf = (tags: Tag[]) => tags.map(({ id }) => id)

/** What members can change of their profile: the form, its changes and what a save carries over follow from here. */
const fields = {
  icon: field(({ icon }) => icon, mediaPathOf, (icon) => ({ icon: fullSizeWechatAvatar(icon) })),
  name: field(({ name }) => name, toText, (name) => ({ name: name.trim() })),
  is_show_mobile: field(
    (profile) => profile.is_show_mobile,
    normalizeMobileVisibility,
    (is_show_mobile) => ({ is_show_mobile }),
  ),
  home: field((profile) => profile, regionOf, homeFields),
  hobbies: field(({ hobbies }) => hobbies, tagsOf, (tags) => ({ tag_ids: idsOf(tags) })),
  industries: field(({ user_tag }) => user_tag, tagsOf, (tags) => ({ industryTagIds: idsOf(tags) })),
  educations: field(
    ({ user_educations }) => user_educations,
    (rows) => entriesOf(rows).map(normalizeEducation),
    (educations) => ({ educations }),
  ),
  place: field(({ company }) => company, placeOf, placeOf),
  job: field(({ company }) => company, (company): JobSelection => normalizeJob(company), jobFields),
  video: field(
    ({ company }) => company?.company_video,
    (videos): VideoRecord | PickedVideo | null => parseUrlItems(videos)[0] ?? null,
    (video) => ({ company_video: video ? [video] : [] }),
  ),
  ...recordWith(companyTexts, (name) =>
    field(({ company }) => company?.[name], toText, (text) => ({ [name]: text })),
  ),
  ...recordWith(companyPictures, (name) =>
    field(
      ({ company }) => company?.[name],
      (pictures) => entriesOf(pictures).filter(Boolean),
      (pictures) => ({ [name]: pictures }),
    ),
  ),
}

/** The profile as forms edit it. What was picked lies on the phone until it is saved. */
export type ProfileForm = {
  [Name in keyof typeof fields]: ReturnType<(typeof fields)[Name]['read']>
}

const entries = Object.entries<Field<unknown>>(fields)

export const formOf = (profile: UserProfile) =>
  Object.fromEntries(entries.map(([name, { read }]) => [name, read(profile)])) as ProfileForm

/** What the member has changed in a form since it was as `begun`, as it is saved. */
export function changesOf<F extends Partial<ProfileForm>>(begun: F, form: F): ProfilePayload {
  const changed: Record<string, unknown> = changedFields(begun, form)
  const written = entries.filter(([name]) => name in changed).map(([name, { write }]) => write(changed[name]))
  return Object.assign({}, ...written)
}

/** The whole profile as it is saved when nothing has changed. */
export function profilePayload(profile: UserProfile): ProfilePayload {
  const { gender, company } = profile
  const known = entries.filter(([, { source }]) => source(profile) != null)
  const form = Object.fromEntries(known.map(([name, { read }]) => [name, read(profile)]))
  return sentFields({
    ...changesOf({}, form),
    gender,
    industry_id: company?.industry_id,
    industry_name: company?.industry_name,
    is_old: 2,
  })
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

function regionOf({ province, province_id, city, city_id, area, area_id }: RegionRecord): RegionRecord {
  return { province, province_id, city, city_id, area, area_id }
}

/** A company's region has the plain names. */
function homeFields(home: RegionRecord): ProfilePayload {
  return Object.fromEntries(Object.entries(regionOf(home)).map(([name, value]) => [`user_${name}`, value]))
}

function jobFields(selection: JobSelection): ProfilePayload {
  const job = normalizeJob(selection)
  return { ...job, industry: job.job_name }
}

export function placeOf(company?: CompanyPlace | null): CompanyPlace {
  const { address, longitude, latitude, ...region } = company ?? {}
  return { address, longitude, latitude, ...regionOf(region) }
}
