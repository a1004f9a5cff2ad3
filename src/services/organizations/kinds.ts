import type { Id } from '@/services/values/fields'
import { branchApi, commerceApi } from './api'
import { buildBranchOrgChart, buildCommerceOrgChart } from './chart'
import {
  normalizeBranchDetail,
  normalizeCommerceDetail,
  type OrganizationDetail,
  type OrganizationKind,
} from './detail'
import { normalizeBranchNews, normalizeCommerceNews } from './news'

/** In what the pages of chambers and of branches differ. */
export const organizationKinds = {
  commerce: {
    api: commerceApi,
    toDetail: normalizeCommerceDetail,
    toChart: buildCommerceOrgChart,
    toNews: normalizeCommerceNews,
    /** Those that the member manages. */
    readManaged: async () => (await commerceApi.manageableClubs()).data?.club,
    newsQuery: (id: Id) => ({ commerce_club_id: id, branch_id: '' }),
    name: '商协会',
    shortName: '商会',
    longName: '商会协会',
    tracks: {
      member: ['openPresident', '组织成员头像控件', '打开对应页面'],
      news: '资讯选项控件',
      pin: '资讯选项置顶控件',
    },
  },
  branch: {
    api: branchApi,
    toDetail: normalizeBranchDetail,
    toChart: buildBranchOrgChart,
    toNews: normalizeBranchNews,
    readManaged: async () => (await branchApi.manageableBranches()).data?.branch,
    newsQuery: (id: Id) => ({ branch_id: id, commerce_club_id: '', keyword: '', data_type: '' }),
    name: '分会',
    shortName: '分会',
    longName: '分会联盟',
    tracks: {
      member: ['openMember', '详情成员头像控件', '打开成员'],
      news: '详情资讯选项控件',
      pin: '详情置顶控件',
    },
  },
} as const

/** The organisation that a page was opened for. */
export async function readOrganization(kind: OrganizationKind, id: string): Promise<OrganizationDetail> {
  const { api, toDetail, name } = organizationKinds[kind]
  if (!id) throw new Error(`缺少${name}参数`)
  const { data } = await api.detail(id)
  return toDetail(data ?? {})
}
