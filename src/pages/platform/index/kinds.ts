import { homeApi } from '@/services/feed/homeApi'
import type { PagePath } from '@/services/routes'

/** Branches are alliances of the platform's members, chambers are businesses' own. */
export type PlatformKind = 'alliance' | 'business'

interface Kind {
  label: string
  read: typeof homeApi.alliances
  notice: string
  /** Where a new one is founded. */
  foundingPath: PagePath
}

export const kinds: Record<PlatformKind, Kind> = {
  alliance: {
    label: '分会联盟',
    read: homeApi.alliances,
    notice: '分会联盟为平台交流圈层，不属于登记社会组织，不收取会员费，仅用于资源对接与兴趣交流',
    foundingPath: '/pagesBranch/index/creationBranch',
  },
  business: {
    label: '商会协会',
    read: homeApi.businessAssociations,
    notice:
      '本栏目内容整理自网络公开资料整理，仅供参考。若存在侵权、内容失实、信息过时等情况，欢迎在意见反馈栏反馈，后台将及时更正或删除。',
    foundingPath: '/pagesCommerce/index/creationCommerce',
  },
}

export const segments = [
  { key: 'alliance', label: kinds.alliance.label },
  { key: 'business', label: kinds.business.label },
] as const
