import type { LikerRecord } from '@/services/feed/records'
import type { AvatarUser } from '@/services/people/records'
import { userApi } from '@/services/profile/userApi'
import { apiPath } from '@/services/request/apiPath'
import { requestClient } from '@/services/request/client'
import { unlessDone } from '@/services/request/lostAnswer'
import { toPage, type ServerPage } from '@/services/request/pages'
import { firstPresent, toText, type Fields, type Id, type Numeric } from '@/services/values/fields'

/** Somebody in a member's chain. */
export type ChainUser = LikerRecord &
  AvatarUser &
  Fields<{
    id: Id
    name: string
    icon: string
    auth_info: Fields<{ status: Numeric }>
    /** 1 offers to become friends, 0 to chat. */
    is_friends: Numeric
  }>

/** A member in the tree of those who came through somebody. */
export type ChainMember = Fields<{ id: Id; name: string; icon: string }>
export type ChainTreeMember = ChainMember & Fields<{ child: ChainTreeMember[] }>
export type ChainPageMember = ChainMember & Fields<{ child: ServerPage<ChainMember> }>

type LevelQuery = { page: number; limit: number }

export const linkApi = {
  relationList: (params: { user_id: Id }) =>
    requestClient.get<ChainTreeMember[] | null>('/link/relationlist', params),
  firstList: (id: Id, query: LevelQuery) =>
    requestClient.get<ServerPage<ChainUser>>(apiPath`/link/list/first/${id}`, query),
  secondList: (id: Id, query: LevelQuery) =>
    requestClient.get<ServerPage<ChainUser>>(apiPath`/link/list/second/${id}`, query),
  thirdList: (id: Id, query: LevelQuery) =>
    requestClient.get<ServerPage<ChainUser>>(apiPath`/link/list/third/${id}`, query),
  checkNumber: (id: Id) => requestClient.get<Numeric | null>(apiPath`/link/check/number/${id}`),
  /** The `type` is how deep the member stands in the chain, 1 for its owner too. */
  queryList: (id: Id, query: LevelQuery & { type: number }) =>
    requestClient.get<ChainPageMember | ChainPageMember[] | null>(apiPath`/link/one/list/${id}`, query),
  changeOpen: (change: { id: Id; is_link: '0' | '1' }) =>
    requestClient
      .post('/link/change/open', change)
      .catch((error) =>
        unlessDone(error, async () => toText((await userApi.profile()).data?.is_link) === change.is_link),
      ),
}

export const linkLevels = [
  {
    hierarchy: '一度人脉',
    desc: '直接关联用户（推荐人、被推荐人）',
    limit: 30,
    fetch: linkApi.firstList,
  },
  {
    hierarchy: '二度人脉',
    desc: '间接关联用户（推荐的推荐人、被推荐人推荐的人）',
    limit: 30,
    fetch: linkApi.secondList,
  },
  { hierarchy: '三度人脉', desc: '平台好友、关注用户', limit: 100, fetch: linkApi.thirdList },
] as const

export function linkUserAvatar({ icon, user }: ChainUser): ChainUser['icon'] {
  return icon ?? (user?.icon as string | null | undefined)
}

/** A few people of a member's chain, nearest first. Lists that can't be read count as empty. */
export async function fetchLinkPreviewUsers(memberId?: Id | null, count = 4): Promise<ChainUser[]> {
  if (firstPresent(memberId) === undefined) return []
  const pages = await Promise.allSettled(
    linkLevels.map(({ fetch, limit }) => fetch(memberId!, { page: 1, limit })),
  )
  const rows = pages.flatMap((page) =>
    page.status === 'fulfilled' ? toPage<ChainUser>(page.value.data).items : [],
  )
  return rows.slice(0, count)
}
