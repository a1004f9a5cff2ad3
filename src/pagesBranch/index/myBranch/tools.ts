import type { OrganizationDetail } from '@/services/organizations/detail'
import type { PagePath } from '@/services/routes'
import { formatDay } from '@/services/values/dates'
import { orDash } from '@/services/values/texts'

/** What a president looks after. */
export interface BranchTool {
  label: string
  icon: string
  path: PagePath
  /** What waits there. */
  number?: number
}

export const branchTools = (pendingCount: number): BranchTool[] => [
  { label: '邀请会员', icon: '/pagesBranch/static/myBrabch_1.png', path: '/pagesBranch/index/branchCode' },
  {
    label: '入会审核',
    icon: '/pagesBranch/static/myBrabch_2.png',
    path: '/pagesBranch/index/branchAudit',
    number: pendingCount,
  },
  { label: '会长公约', icon: '/pagesBranch/static/myBrabch_3.png', path: '/pagesBranch/index/presidentRules' },
  { label: '分会地图', icon: '/pagesBranch/static/myBrabch_4.png', path: '/pagesBranch/index/branchUserList' },
  { label: '分会介绍', icon: '/pagesBranch/static/myBrabch_5.png', path: '/pagesBranch/index/branchDetail' },
  { label: '会长介绍', icon: '/pagesBranch/static/myBrabch_6.png', path: '/pagesBranch/index/presidentDetail' },
  { label: '成员管理', icon: '/pagesBranch/static/myBrabch_7.png', path: '/pagesBranch/index/memberManagement' },
]

/** "任期：2024年3月5日~2027年3月4日" */
export function termText({ raw }: OrganizationDetail): string {
  return `任期：${[raw.begin_at, raw.end_at].map((day) => orDash(formatDay(day))).join('~')}`
}
