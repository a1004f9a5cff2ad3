/*
 * Gathers the server calls for branches and chambers of commerce into two objects that share the
 * members of organizationApi. Reads go straight to the request client or to the API of another
 * service. Where a failed change can be checked, its catch hands the error to unlessDone along
 * with a read that asks whether the server already shows the wanted state. Applications to join or
 * to found go to inDoubt instead, with no such read. The list functions stand outside the objects
 * because those checks page through them too.
 */
import { formApi } from '@/services/catalog/api'
import { privateMapApi } from '@/services/contacts/api'
import { circleApi } from '@/services/feed/circleApi'
import { contentApi } from '@/services/feed/contentApi'
import { homeApi } from '@/services/feed/homeApi'
import { relationshipApi } from '@/services/friends/api'
import { apiPath } from '@/services/request/apiPath'
import { requestClient, type QueryParams } from '@/services/request/client'
import { findRow } from '@/services/request/findRow'
import { inDoubt, unlessDone } from '@/services/request/lostAnswer'
import type { ServerPage } from '@/services/request/pages'
import { entriesOf, firstPresent, toText, type Fields, type Id, type Numeric } from '@/services/values/fields'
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

/**
 * The deletion itself needs only id; branch_id tells the check afterwards whose member list to
 * search.
 */
interface BranchMember {
  /** Of the membership. */
  id: Id
  branch_id: Id
}

interface NewsPin {
  content_id: Id
  /**
   * Text, not a number, because the check in setNewsTop compares it strictly with the text of the
   * stored is_top.
   */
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

/**
 * Its keys come from applicationFields, so a name added there enters both this type and the body
 * that commerceApi.create sends.
 */
export type CommerceApplication = Fields<Record<(typeof applicationFields)[number], Id>>
/**
 * Omit works on the type alone: branchApi.create posts the object as it is given, without picking
 * fields.
 */
export type BranchApplication = Omit<CommerceApplication, 'show_desc'>

const applyJoin = (request: JoinRequest) =>
  requestClient.post('/branch/my/audit/add', request).catch(inDoubt)

/** What branches and chambers have in common. */
const organizationApi = {
  regions: (parentId: Id) => formApi.regions({ parent_id: parentId }),
  systemTime: privateMapApi.systemInfo,
  news: (params: QueryParams) => homeApi.homeFeed(params),
  setNewsTop: (pin: NewsPin) =>
    requestClient
      .post('/circle/club/set/top', pin)
      .catch((error) =>
        unlessDone(error, async () => toText((await contentApi.detail(pin.content_id)).data?.is_top) === pin.is_top),
      ),
}

/** Chambers of commerce. */
export const commerceApi = {
  ...organizationApi,
  // Being async, it turns an error thrown while the path is built into a rejected promise, so
  // callers have one way to handle failure.
  detail: async (id: Id) =>
    requestClient.get<OrganizationDetailRecord | null>(apiPath`/commerce/club/detail/${id}`),
  jobs: async (id: Id) => requestClient.get<ChartRecord[]>(apiPath`/commerce/club/job/list/${id}`),
  manageableClubs: circleApi.clubList,
  applyJoinByLegacyBranch: applyJoin,
  /** The server refuses fields that it doesn't know. */
  create: (form: CommerceApplication) => {
    // Walks the known names, not the keys of the form, so anything extra in the form is left
    // behind.
    const entries = applicationFields.map((field) => [field, form[field]] as const)
    // Only undefined is dropped. An empty text, a 0 or null is still sent.
    const body = Object.fromEntries(entries.filter(([, value]) => value !== undefined))
    return requestClient.post('/commerce/club/my/add', body).catch(inDoubt)
  },
}

const auditList = (params: QueryParams) =>
  requestClient.get<ServerPage<JoinRequestRecord>>('/branch/my/audit/list', params)
const memberList = (params: QueryParams) =>
  requestClient.get<ServerPage<BranchMemberRecord>>('/branch/my/member/list', params)
const myList = (params: QueryParams) =>
  requestClient.get<ServerPage<JoinedBranchRecord>>('/branch/my/list', params)
const tagChooseList = () => requestClient.get<BranchTagRecord[]>('/branch/tag/choose/list')

/**
 * Compares ids as text, so 12 and '12' are the same.
 */
const isSame = (one: Id | null | undefined, other: Id) => toText(one) === toText(other)

/**
 * Searches only the requests that already have the wanted status. When refusing with 2, the
 * request has to turn up in the list for status 2; if it doesn't, Number(undefined) is NaN and the
 * answer is false.
 */
async function isDecided({ id, status }: JoinDecision): Promise<boolean> {
  const request = await findRow((page) => auditList({ ...page, name: '', status }), (row) => isSame(row.id, id))
  return Number(request?.status) === status
}

/**
 * Looks for the membership's id in the list of its branch. removeMember negates the answer: the
 * removal counts as done once the row is gone.
 */
async function isMember({ id, branch_id }: BranchMember): Promise<boolean> {
  const read = (page: QueryParams) => memberList({ ...page, name: '', branch_id })
  return (await findRow(read, (row) => isSame(row.id, id))) !== undefined
}

/**
 * Rows are matched by branch_id first, since id stands for the branch only where branch_id is
 * absent.
 */
const hasJoined = async (branchId: Id) =>
  (await findRow(myList, (row) => isSame(firstPresent(row.branch_id, row.id), branchId))) !== undefined

/**
 * The tag must be listed and switched on; Number lets is_show be 1 or '1'.
 */
async function isShown(id: Id): Promise<boolean> {
  const tags = entriesOf((await tagChooseList()).data)
  return tags.some((tag) => isSame(tag.id, id) && Number(tag.is_show) === 1)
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
  create: (application: BranchApplication) =>
    requestClient.post('/branch/my/add', application).catch(inDoubt),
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
  auditList,
  // A repeated decision is not sent on failure; the list for the chosen status tells whether the
  // first one arrived.
  auditStatus: (decision: JoinDecision) =>
    requestClient
      .post('/branch/my/audit/status', decision)
      .catch((error) => unlessDone(error, () => isDecided(decision))),
  /** How many of them wait. */
  auditNumber: async (id: Id) => requestClient.get<Numeric>(apiPath`/branch/my/audit/number/${id}`),

  memberList,
  // The catch belongs to the request alone: an error while the path is built rejects before it,
  // and no member list is read.
  removeMember: async (member: BranchMember) =>
    requestClient
      .delete(apiPath`/branch/my/member/branch/del/${member.id}`)
      .catch((error) => unlessDone(error, async () => !(await isMember(member)))),
  // Has no catch of its own, as removeMemberJob has none, so a failure reaches the caller as the
  // client reports it.
  addMemberJob: (job: object) => requestClient.post('/branch/my/member/job/add', job),
  removeMemberJob: async (id: Id) => requestClient.delete(apiPath`/branch/my/member/job/del/${id}`),

  /** The branches that the member has joined. */
  myList,
  // The id is the branch's, not the membership's, and hasJoined must look for the same one.
  exit: async (id: Id) =>
    requestClient
      .delete(apiPath`/branch/my/exit/${id}`)
      .catch((error) => unlessDone(error, async () => !(await hasJoined(id)))),
  /** Those whose name the member can show as a tag. */
  tagChooseList,
  show: async (id: Id) =>
    requestClient
      .post(apiPath`/branch/my/show/${id}`)
      .catch((error) => unlessDone(error, () => isShown(id))),
}
