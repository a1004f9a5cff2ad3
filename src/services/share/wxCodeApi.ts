import { buildUrl, homePath } from '@/services/navigation'
import { requestClient } from '@/services/request/client'
import type { PagePath } from '@/services/routes'
import type { Id } from '@/services/values/fields'

export const wxCodeApi = {
  /** A picture of the code that opens a page: as Base64, or its address. */
  qrcode: (body: { path: PagePath }) => requestClient.post<string>('/wx/img', body),
}

/** Opens the home tab for somebody whom the member invites. */
export const invitationPath = (userId: Id): PagePath => buildUrl(homePath, { type: 'share', userId })
