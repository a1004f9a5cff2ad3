import { buildUrl, homePath } from '@/services/navigation'
import { requestClient } from '@/services/request/client'
import type { Id } from '@/services/values/fields'

export const wxCodeApi = {
  /** A picture of the code that opens a page: as Base64, or its address. */
  qrcode: (body: { path: string }) => requestClient.post<string>('/wx/img', body),
}

/** Opens the home tab for somebody whom the member invites. */
export const invitationPath = (userId: Id): string => buildUrl(homePath, { type: 'share', userId })
