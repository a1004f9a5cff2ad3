import type { ContentRecord } from '@/services/feed/records'
import { relationshipApi } from '@/services/friends/api'
import { achievementApi } from '@/services/medals/api'
import { apiPath } from '@/services/request/apiPath'
import { requestClient } from '@/services/request/client'
import { findRow } from '@/services/request/findRow'
import { unlessDone } from '@/services/request/lostAnswer'
import type { ServerPage } from '@/services/request/pages'
import type { Balance } from '@/services/profile/userApi'
import { toText, type Fields, type Id, type Numeric } from '@/services/values/fields'
import type { IdentityTag, PersonRecord } from './records'

type PageQuery = { page: number; limit: number }

/** What one member sees of another, or of an official account. */
export type CircleProfile = PersonRecord &
  Fields<{
    /** Official accounts only: 1 activities, 2 demands, 3 learning, 4 tribes, 5 general. */
    type: Numeric
    /** 1 for friends of the member. */
    is_friends: Numeric
    /** 1 when the member shows whom they know. */
    is_link: Numeric
    /** Some answers hold the person in a record of its own. */
    user: PersonRecord & Fields<{ is_friends: Numeric; is_link: Numeric }>
    dynamics_count: Numeric
    user_concerns_count: Numeric
    user_fans_count: Numeric
    balance: Balance
    tavlo_ranking: Fields<Record<'sort' | 'total_sort', Numeric>>
    identifies: IdentityTag[]
  }>

export type ReferralUser = PersonRecord & Fields<{ user: Fields<{ id: Id }>; is_friend: Numeric }>

/** The id is that of the record, by which a block is lifted. */
export type BlockRecord = Fields<{
  id: Id
  /** "user_info" keeps somebody from seeing who the member is, anything else from writing to them. */
  type: string
  config_user: PersonRecord
  company: PersonRecord['company'] & Fields<Record<'province' | 'city', string>>
}>

/** Somebody who came by the member's invitation; one who has not signed up has only the guest's id. */
export type InvitationRow = PersonRecord &
  Fields<
    { user: PersonRecord; tourist_id: string } & Record<
      'invite_at' | 'invite_time' | 'scan_at' | 'scan_time' | 'created_at' | 'register_at',
      string
    >
  >

type InvitationRows = ServerPage<InvitationRow> | InvitationRow[] | null

/** Posts of all kinds, those with a video, or those on the member's card. */
type PostChoice = { data_type: 'index' | 'video' } | { for_card: 1 }

interface BlockChange {
  config_user_id: Id
  type: 'user_info' | 'chat'
  /** 2 keeps somebody from seeing who the member is, or from writing to them, 1 lets them again. */
  value: 1 | 2
}

interface CardVisibility {
  content_ids: [Id]
  show_on_card: 0 | 1
}

const userDynamics = (query: PageQuery & { user_id: Id } & PostChoice) =>
  requestClient.get<ServerPage<ContentRecord>>('/circle/user/dynamics/list', query)

const blockList = (query: PageQuery & { keyword: string }) =>
  requestClient.get<ServerPage<BlockRecord>>('/user/block/list', query)

const hasBlock = async (isMeant: (block: BlockRecord) => boolean) =>
  (await findRow((page) => blockList({ ...page, keyword: '' }), isMeant)) !== undefined

const isBlocked = ({ config_user_id, type }: BlockChange) =>
  hasBlock(
    (block) =>
      toText(block.config_user?.id) === toText(config_user_id) &&
      (block.type === 'user_info') === (type === 'user_info'),
  )

async function isShownAsWanted({ content_ids: [id], show_on_card }: CardVisibility): Promise<boolean> {
  const readOwn = (page: PageQuery) => userDynamics({ ...page, user_id: '', for_card: 1 })
  const post = await findRow(readOwn, (own) => toText(own.id) === toText(id))
  return post !== undefined && (toText(post.show_on_card) !== '0') === (show_on_card === 1)
}

/** Members as others meet them. An empty id is the member's own. */
export const circleUserApi = {
  userDetail: (query: { user_id: Id }) => requestClient.get<CircleProfile>('/circle/user/detail', query),
  operateDetail: (query: { operation_user_id: Id }) =>
    requestClient.get<CircleProfile>('/circle/user/operate/detail', query),
  userDynamics,
  operateDynamics: (query: PageQuery & { operation_user_id: Id } & PostChoice) =>
    requestClient.get<ServerPage<ContentRecord>>('/circle/user/operate/dynamics/list', query),
  setDynamicCardVisibility: (change: CardVisibility) =>
    requestClient
      .post<Fields<{ updated: Numeric }> | null>('/circle/user/dynamics/card-show', change)
      .catch((error) => unlessDone(error, () => isShownAsWanted(change))),
  /** Type 2 is an official account. */
  follow: (change: { concern_id: Id; type: 1 | 2; operate_type: 'add' }) =>
    relationshipApi.concernOperate(change),
  /** Who invited the member, and who vouched for them. */
  referralList: (query: PageQuery & { user_id: Id }) =>
    requestClient.get<Fields<Record<'invite_user' | 'cert_user', ReferralUser>> | null>(
      '/circle/user/cert/list',
      query,
    ),
  blockUser: (change: BlockChange) =>
    requestClient
      .post('/user/block/store', change)
      .catch((error) => unlessDone(error, async () => (await isBlocked(change)) === (change.value === 2))),
  /** Whether the member blocks the one with this id; for a card's key, whether its owner blocks the member. */
  blockStatus: (query: { config_user_id: Id; type: 'user_info' }) =>
    requestClient.get<Fields<{ value: Numeric }> | null>('/user/block/show', query),
  achievements: achievementApi.myAchievements,
  userList: (query: PageQuery & Record<'sortBy' | 'sortOrder' | 'name', string>) =>
    requestClient.get<ServerPage<PersonRecord>>('/user/list', query),
  blockList,
  removeBlock: async (id: Id) =>
    requestClient
      .delete(apiPath`/user/block/${id}`)
      .catch((error) =>
        unlessDone(error, async () => !(await hasBlock((block) => toText(block.id) === toText(id)))),
      ),
  /** 1 for those whose profile is complete, 2 for the others. */
  inviteRegistered: (query: PageQuery & { keyword: string; data_status: 1 | 2 }) =>
    requestClient.get<InvitationRows>('/user/invite/registered/users', query),
  inviteWaiting: (query: PageQuery & { keyword: string }) =>
    requestClient.get<InvitationRows>('/user/invite/wait/register/users', query),
  inviteStats: () =>
    requestClient.get<Fields<
      Record<
        'invite_count' | 'tavlo_val' | 'total_tavlo_value' | 'tavlo_money' | 'total_tavlo_coin',
        Numeric
      >
    > | null>('/user/balance/invite/award/stats'),
}
