import type { TagRecord } from '@/services/catalog/api'
import type { VideoRecord } from '@/services/feed/records'
import type { CompanyFacts, CompanyRecord, IdentityTag, PersonRecord, RegionRecord } from '@/services/people/records'
import { apiPath } from '@/services/request/apiPath'
import { requestClient, type QueryParams } from '@/services/request/client'
import { unlessDone } from '@/services/request/lostAnswer'
import { toText, type Fields, type Id, type Numeric } from '@/services/values/fields'
import { emit } from '@/shell/events'

/** The signed-in member's company. */
export type UserCompany = CompanyRecord &
  RegionRecord &
  Fields<CompanyFacts> &
  Fields<{
    /** 0 for a job that the member typed, which stands in both names then. */
    job_id: Id
    new_job_name: string
    industry_id: Id
    industry_name: string
    /** At most one; some records hold the list as JSON. */
    company_video: VideoRecord[] | string
  }>

type School = Fields<{ id: Id; school_name: string; name: string; logo: string }>

/** A member's time at a school, which is named here or in a record of its own. */
export type UserEducation = Omit<School, 'id' | 'name'> &
  Fields<{
    id: Id
    user_education_id: Id
    /** The school's. */
    education_id: Id
    school_id: Id
    education: School
    school: School
    type: string
    enrollment_year: Numeric
    graduate_year: Numeric
    major: string
    desc: string
  }>

/** The region is the member's home. */
export type UserProfile = PersonRecord &
  RegionRecord &
  Fields<{
    mobile: string
    phone: string
    company: UserCompany
    /** 0 hidden, 1 to all, 2 to certified members only. */
    is_show_mobile: Numeric
    gender: Numeric
    user_educations: UserEducation[]
    hobbies: TagRecord[]
    /** Industries. */
    user_tag: TagRecord[]
    /** 1 lets others see whom the member knows. */
    is_link: Numeric
  }>

/** What a member has earned; each sum has two names. */
export type Balance = Fields<{
  total_tavlo: Numeric
  tavlo: Numeric
  amount: Numeric
  total_money: Numeric
}>

export type UserCenter = PersonRecord &
  Pick<Balance, 'total_tavlo' | 'amount'> &
  Fields<{
    mobile: string
    company: UserCompany
    identifies: IdentityTag[]
    balance: Balance
    tavlo_ranking: Fields<{
      sort: Numeric
      total_sort: Numeric
      month_auth_user_sort: Numeric
      total_auth_user_sort: Numeric
    }>
    user_level: Fields<{ id: Id }>
    inviteUser: Fields<{ id: Id; name: string }>
  }>

export type ProfileCheck = Fields<{
  /** The member must complete the profile before publishing. */
  need_type_in_info: Numeric
}>

export type CertificationDetail = Fields<{
  /** Missing until the member has applied. */
  user_id: Id
  /** 0 applied, 1 under review, 2 approved, 3 turned down or withdrawn, 4 disabled for this member. */
  status: Numeric
  /** 1 vouched for by another member, 2 by uploaded proof. */
  cert_type: Numeric
  /** 1 when the member is to be told the result. */
  is_notice: Numeric
  /** The reviewer's reason. */
  audit_desc: string
  /** Who vouched. */
  cert_user_id: Id
  credential: string[]
  company_cert_img: string[]
  company_person_img: string[]
  person_card_img: string[]
}>

export interface CompanySuggestion {
  id: Id
  name: string
}

export type PushDevice = { cid: string; system: string }

/** Settings that the server keeps for the member; their values are "1" and "0". */
type UserConfigKey = 'visitNotify' | 'recommendContent' | 'defaultUserMap'

declare module '@/shell/events' {
  interface AppEvents {
    /** Somebody has come into the member's book, or has been taken out. */
    'contacts.saved': { userId: Id; isSaved: boolean }
  }
}

/** What reads cards is loaded when it is needed: the home tab does without. */
const isInBook = async (userId: Id) => (await import('@/services/card/api')).isInBook(userId)

/** Tells whoever shows this person, once the server has done it. */
async function announced(change: { userId: Id; isSaved: boolean }, write: Promise<unknown>): Promise<void> {
  const { userId, isSaved } = change
  await write.catch((error) => unlessDone(error, async () => (await isInBook(userId)) === isSaved))
  emit('contacts.saved', change)
}

const getConfig = (key: UserConfigKey) =>
  requestClient.get<Fields<{ value: Numeric }> | null>('/user/config/data', { key })

/** Records and settings of the signed-in member. */
export const userApi = {
  profile: () => requestClient.get<UserProfile>('/v2/user/detail'),
  center: () => requestClient.get<UserCenter>('/user/center/info'),
  company: () => requestClient.get<UserCompany>('/user/company/detail'),
  companyQuery: (name: string) =>
    requestClient.get<Fields<{ items: CompanySuggestion[] }>>('/user/company/query', {
      company_name: name,
    }),
  checkProfile: (params: QueryParams = {}) =>
    requestClient.get<ProfileCheck>('/v2/user/check', params),
  certification: () => requestClient.get<CertificationDetail>('/user/prove/detail'),
  /** The list comes bare or in a record. */
  permissions: () =>
    requestClient.get<string[] | Fields<{ permissions: string[]; list: string[] }> | null>(
      '/user/permission',
      { version: 101 },
    ),
  /** How many members there are. */
  count: () => requestClient.get<Numeric>('/user/count'),
  updatePushClient: (device: PushDevice) => requestClient.post('/user/edit/push', device),
  addCollect: async (userId: Id) =>
    announced({ userId, isSaved: true }, requestClient.post(apiPath`/user/collect/add/${userId}`)),
  removeCollect: async (userId: Id) =>
    announced({ userId, isSaved: false }, requestClient.delete(apiPath`/user/collect/del/${userId}`)),
  privateMapConvert: async (userId: Id) =>
    announced(
      { userId, isSaved: true },
      requestClient.post(apiPath`/user/private/map/convert/${userId}`),
    ),
  /** HTML. */
  collectExplain: () => requestClient.get<string | null>('/user/collect/explain'),
  getConfig,
  setConfig: (config: { key: UserConfigKey; value: '0' | '1' }) =>
    requestClient
      .post('/user/config/setConfig', config)
      .catch((error) =>
        unlessDone(error, async () => toText((await getConfig(config.key)).data?.value) === config.value),
      ),
  recordInviteScan: (scan: { tourist_id: string; invite_user_id: string }) =>
    requestClient.post('/user/invite/record/scan', scan),
}
