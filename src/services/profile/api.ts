import { formApi } from '@/services/catalog/api'
import { requestClient } from '@/services/request/client'
import type { Fields, Id } from '@/services/values/fields'
import { normalizeProfilePayload, type ProfilePayload } from './fields'
import { userApi } from './userApi'

export interface JobOption {
  id: Id
  name: string
}

/** A picture of letters that tells members from machines. The key goes back with what the member read. */
export type CaptchaImage = Fields<{ blob: string; key: string }>

/** What members tell about themselves. */
export const profileApi = {
  detail: userApi.profile,
  updateProfile: (payload: ProfilePayload) =>
    requestClient.post('/v2/user/edit', normalizeProfilePayload(payload)),
  jobs: () => requestClient.get<JobOption[]>('/job/list'),
  /** The code is the one that was sent to the new number. */
  editMobile: (change: { mobile: string; code: string }) =>
    requestClient.post('/user/edit/mobile', change),
  captcha: () => requestClient.get<CaptchaImage | null>('/sms/captcha'),
  sendSms: formApi.sendSms,
  cancelAccount: () => requestClient.post('/user/cancel'),
  /** The picture that leads to the official account in WeChat. */
  oaQrcode: () => requestClient.get<string>('/config/oa/qrcode'),
}
