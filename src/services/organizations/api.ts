import { formApi } from '@/services/catalog/api'
import { privateMapApi } from '@/services/contacts/api'
import { circleApi } from '@/services/feed/circleApi'
import { homeApi } from '@/services/feed/homeApi'
import { relationshipApi } from '@/services/friends/api'
import { apiPath } from '@/services/request/apiPath'
import { requestClient, type QueryParams } from '@/services/request/client'
import type { ServerPage } from '@/services/request/pages'
import type { Fields, Id, Numeric } from '@/services/values/fields'
import type { ChartRecord } from './chart'
import type { OrganizationDetailRecord } from './detail'
import type { JoinedBranchRecord } from './joinedBranches'
import type { BranchMemberRecord, BranchTagRecord, JoinRequestRecord } from './members'

interface JoinRequest {
  /** A chamber's id too: both kinds of requests go into one queue. */
  branch_id: Id
  /** Why the member wants to join. */
  desc: string
}

interface JoinDecision {
  id: Id
  /** 1 accepts, 2 refuses. */
  status: 1 | 2
  /** Why it is refused. */
  audit_desc: string
}

interface NewsPin {
  content_id: Id
  is_top: '0' | '1'
}

/** What a member writes to found a branch or a chamber. */
const applicationFields = [
  'title',
  'user_name',
  'company_name',
  'user_mobile',
  'user_job',
  'audit_desc',
  'desc',
  'show_desc',
  'province',
  'province_id',
  'city',
  'city_id',
  'area',
  'area_id',
  'address',
  'full_address',
  'longitude',
  'latitude',
  'user_icon',
  'background_icon',
] as const

export type CommerceApplication = Fields<Record<(typeof applicationFields)[number], Id>>
export type BranchApplication = Omit<CommerceApplication, 'show_desc'>

const applyJoin = (request: JoinRequest) => requestClient.post('/branch/my/audit/add', request)

/** What branches and chambers have in common. */
const organizationApi = {
  regions: (parentId: Id) => formApi.regions({ parent_id: parentId }),
  systemTime: privateMapApi.systemInfo,
  news: (params: QueryParams) => homeApi.homeFeed(params),
  setNewsTop: (pin: NewsPin) => requestClient.post('/circle/club/set/top', pin),
}

/** Chambers of commerce. */
export const commerceApi = {
  ...organizationApi,
  detail: async (id: Id) =>
    requestClient.get<OrganizationDetailRecord | null>(apiPath`/commerce/club/detail/${id}`),
  jobs: async (id: Id) => requestClient.get<ChartRecord[]>(apiPath`/commerce/club/job/list/${id}`),
  manageableClubs: circleApi.clubList,
  applyJoinByLegacyBranch: applyJoin,
  /** The server refuses fields that it doesn't know. */
  create: (form: CommerceApplication) => {
    const entries = applicationFields.map((field) => [field, form[field]] as const)
    const body = Object.fromEntries(entries.filter(([, value]) => value !== undefined))
    return requestClient.post('/commerce/club/my/add', body)
  },
}

/** Local branches of the platform. */
export const branchApi = {
  ...organizationApi,
  list: homeApi.alliances,
  detail: async (id: Id) =>
    requestClient.get<OrganizationDetailRecord | null>(apiPath`/branch/detail/${id}`),
  jobs: async (id: Id) => requestClient.get<ChartRecord[]>(apiPath`/branch/job/list/${id}`),
  manageableBranches: circleApi.clubList,
  memberMap: relationshipApi.nearby,
  create: (application: BranchApplication) => requestClient.post('/branch/my/add', application),
  applyJoin,

  /** Of branches in general, as HTML. */
  explain: () => requestClient.get<string | Fields<{ desc: string }> | null>('/branch/explain'),
  presidentRule: () => requestClient.get('/branch/president/rule'),
  /** The branch that the member presides over; in places only its rules, as HTML. */
  myDetail: () => requestClient.get<OrganizationDetailRecord | string | null>('/branch/my/detail'),
  /** The picture of a code that leads to the form for joining. */
  code: async (id: Id) =>
    requestClient.get<string | Fields<{ url: string }> | null>(apiPath`/branch/my/code/${id}`),

  /** Requests to join the branch that the member presides over. */
  auditList: (params: QueryParams) =>
    requestClient.get<ServerPage<JoinRequestRecord>>('/branch/my/audit/list', params),
  auditStatus: (decision: JoinDecision) =>
    requestClient.post('/branch/my/audit/status', decision),
  /** How many of them wait. */
  auditNumber: async (id: Id) => requestClient.get<Numeric>(apiPath`/branch/my/audit/number/${id}`),

  memberList: (params: QueryParams) =>
    requestClient.get<ServerPage<BranchMemberRecord>>('/branch/my/member/list', params),
  removeMember: async (id: Id) => requestClient.delete(apiPath`/branch/my/member/branch/del/${id}`),
  addMemberJob: (job: object) => requestClient.post('/branch/my/member/job/add', job),
  removeMemberJob: async (id: Id) => requestClient.delete(apiPath`/branch/my/member/job/del/${id}`),

  /** The branches that the member has joined. */
  myList: (params: QueryParams) =>
    requestClient.get<ServerPage<JoinedBranchRecord>>('/branch/my/list', params),
  exit: async (id: Id) => requestClient.delete(apiPath`/branch/my/exit/${id}`),
  /** Those whose name the member can show as a tag. */
  tagChooseList: () => requestClient.get<BranchTagRecord[]>('/branch/tag/choose/list'),
  show: async (id: Id) => requestClient.post(apiPath`/branch/my/show/${id}`),
}
