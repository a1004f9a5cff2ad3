import type { CompanyRecord, PersonRecord } from '@/services/people/records'
import { apiPath } from '@/services/request/apiPath'
import { requestClient, type QueryParams } from '@/services/request/client'
import type { Fields, Id, Numeric } from '@/services/values/fields'

/** The signed-in member's company. */
export type UserCompany = CompanyRecord &
  Fields<{
    job_id: Numeric
    contact_number: string
    scope: string
    province: string
    province_id: Id
    industry_id: Id
    industry_name: string
    other_desc: string
  }>

export type UserProfile = PersonRecord &
  Fields<{
    mobile: string
    company: UserCompany
    /** 0 hidden, 1 to all, 2 to certified members only. */
    is_show_mobile: Numeric
    gender: Numeric
    educations: unknown[]
    tag_ids: unknown
    province: string
  }>

export type UserCenter = PersonRecord &
  Fields<{
    mobile: string
    company: UserCompany
    identifies: unknown[]
    balance: Fields<{ total_tavlo: Numeric; amount: Numeric }>
    tavlo_ranking: Fields<{
      sort: Numeric
      total_sort: Numeric
      month_auth_user_sort: Numeric
      total_auth_user_sort: Numeric
    }>
    user_level: Fields<{ id: Id }>
    inviteUser: Fields<{ name: string }>
  }>

export type ProfileCheck = Fields<{
  /** The member must complete the profile before publishing. */
  need_type_in_info: Numeric
}>

export type CertificationDetail = Fields<{
  /** 0 applied, 1 under review, 2 approved, 3 turned down. */
  status: Numeric
  /** 1 vouched for by another member, 2 by uploaded proof. */
  cert_type: Numeric
  /** 1 when the member is to be told the result. */
  is_notice: Numeric
  /** The reviewer's reason. */
  audit_desc: string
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
export type UserConfigKey = 'visitNotify' | 'recommendContent' | 'defaultUserMap'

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
  permissions: () => requestClient.get('/user/permission', { version: 101 }),
  count: () => requestClient.get('/user/count'),
  updatePushClient: (device: PushDevice) => requestClient.post('/user/edit/push', device),
  addCollect: async (userId: Id) => requestClient.post(apiPath`/user/collect/add/${userId}`),
  removeCollect: async (userId: Id) => requestClient.delete(apiPath`/user/collect/del/${userId}`),
  privateMapConvert: async (userId: Id) =>
    requestClient.post(apiPath`/user/private/map/convert/${userId}`),
  collectExplain: () => requestClient.get('/user/collect/explain'),
  getConfig: (key: UserConfigKey) => requestClient.get('/user/config/data', { key }),
  setConfig: (config: { key: UserConfigKey; value: '0' | '1' }) =>
    requestClient.post('/user/config/setConfig', config),
  recordInviteScan: (scan: { tourist_id: string; invite_user_id: string }) =>
    requestClient.post('/user/invite/record/scan', scan),
}
