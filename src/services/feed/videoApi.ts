import { guestReadableRequest, requestClient } from '@/services/request/client'
import type { ServerPage } from '@/services/request/pages'
import { encodeShareId } from '@/services/share/shareIds'
import type { Id } from '@/services/values/fields'
import type { ContentRecord } from './records'
import type { VideoListType } from './videoSurface'

export interface VideoListQuery {
  page: number
  limit: number
  type: VideoListType
  /** Newer posts would move the pages. */
  request_time: string
  /** The video that is shown already. */
  no_show_id: string
}

export const videoApi = {
  list: (query: VideoListQuery) =>
    requestClient.get<ServerPage<ContentRecord>>('/circle/video/list', { ...query }, guestReadableRequest),

  /** How far somebody has watched, in seconds. */
  reportView(id: Id, position: number, duration: number) {
    const percent = Math.ceil((position / (duration || position)) * 100)
    return requestClient.post('/content/view', {
      key: encodeShareId(id),
      read_time: Math.floor(position),
      read_percent: Math.min(100, Math.max(1, percent)),
    })
  },
}
