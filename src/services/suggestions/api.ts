import { requestClient } from '@/services/request/client'
import { inDoubt } from '@/services/request/lostAnswer'
import type { StoredVideo } from '@/services/upload/shortVideo'

/** What a member thinks of the app, and the phone on which they found it out. */
export interface FeedbackPayload {
  content: string
  imgs: string[]
  /** At most one. */
  videos: StoredVideo[]
  /** 1 a suggestion, 2 something that is broken. */
  type: number
  version: string
  client_type: 'app'
  client_system: string
  phone_brand: string
  phone_model: string
}

export const feedbackApi = {
  create: (payload: FeedbackPayload) => requestClient.post('/feedbacks/add', payload).catch(inDoubt),
}
