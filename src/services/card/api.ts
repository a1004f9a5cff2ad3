import { buildUrl, myCardPath } from '@/services/navigation'
import { apiPath } from '@/services/request/apiPath'
import { requestClient } from '@/services/request/client'
import { unlessArrived, untilAnswered } from '@/services/request/lostAnswer'
import type { PagePath } from '@/services/routes'
import { encodeShareId } from '@/services/share/shareIds'
import { toText, type Fields, type Id } from '@/services/values/fields'
import type {
  CardDetail,
  CardVisitPage,
  CardVisitRecord,
  CardVisitReport,
  CardVisitTotals,
  IndependentCard,
  VisitNotifyStatus,
} from './records'

interface PageQuery {
  page?: number
  limit?: number
}

/** Members' business cards, and who visits them. */
export const cardApi = {
  /** The key is the encoded id of the card's owner. */
  detail: (query: { u_key: string; status: 0 }) =>
    requestClient.get<CardDetail | null>('/user/card/info', query),
  /** Gives the member a card like the one they look at, and saves its owner to their contacts. */
  bindGeneratedCard: (user_id: Id) =>
    requestClient
      .post('/user/card/generate-bind', { user_id })
      // Others whom the server refuses can stand in the book already.
      .catch((error) => unlessArrived(error, () => isInBook(user_id))),
  editCover: (body: { card_img_url: string }) =>
    untilAnswered(() => requestClient.post('/user/card/edit/cover', body)),
  /** Guests report too; a refusal of theirs is no lost session. */
  reportVisit: (report: CardVisitReport) =>
    requestClient.post<Fields<{ session_id: Id }> | null>('/user/card-visit/report', report, {
      skipAuthRefresh: report.tourist_id !== undefined,
    }),
  visitStats: () => requestClient.get<CardVisitTotals | null>('/user/card-visit/stats'),
  visitList: ({ page, limit }: PageQuery = {}) =>
    requestClient.get<CardVisitPage | null>('/user/card-visit/list', {
      page: page || 1,
      limit: limit || 10,
    }),
  visitDetail: async (sessionId: Id) =>
    requestClient.get<CardVisitRecord | null>(apiPath`/user/card-visit/detail/${sessionId}`),
  /** A share that opens the card by its code alone, for good. */
  createIndependentShare: (body: { card_img_url?: string } = {}) =>
    requestClient.post<Fields<{ share_code: Id; code: Id }> | null>(
      '/user/independent-card/share/create',
      { ...body, expire_days: 0 },
    ),
  independentDetail: (share_code: string) =>
    requestClient.get<IndependentCard | null>('/user/independent-card/detail', { share_code }),
  visitNotifyStatus: () =>
    requestClient.get<VisitNotifyStatus | null>('/user/independent-card/visit-notify/status'),
}

/** Whether the member has somebody in their contacts. */
export async function isInBook(userId: Id): Promise<boolean> {
  const { data } = await cardApi.detail({ u_key: encodeShareId(userId), status: 0 })
  return Number(data?.is_copied) === 1
}

export async function createCardShareCode(fields?: { card_img_url?: string }): Promise<string> {
  const { data } = await cardApi.createIndependentShare(fields)
  const code = toText(data?.share_code || data?.code).trim()
  if (!code) throw new Error('未获取到名片分享码')
  return code
}

export function cardSharePath(share_code: string): PagePath {
  return buildUrl(myCardPath, { share_code })
}
