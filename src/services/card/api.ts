import { buildUrl, myCardPath } from '@/services/navigation'
import { requestClient } from '@/services/request/client'
import { toText, type Fields, type Id } from '@/services/values/fields'

/** Members' business cards. */
export const cardApi = {
  /** A share that opens the card by its code alone, for good. */
  createIndependentShare: (body: { card_img_url?: string } = {}) =>
    requestClient.post<Fields<{ share_code: Id; code: Id }>>('/user/independent-card/share/create', {
      ...body,
      expire_days: 0,
    }),
}

export async function createCardShareCode(fields?: { card_img_url?: string }): Promise<string> {
  const { data } = await cardApi.createIndependentShare(fields)
  const code = toText(data?.share_code || data?.code).trim()
  if (!code) throw new Error('未获取到名片分享码')
  return code
}

export function cardSharePath(share_code: string): string {
  return buildUrl(myCardPath, { share_code })
}
