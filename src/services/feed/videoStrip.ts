import type { Id } from '@/services/values/fields'
import type { FeedVideo } from './media'
import type { ContentRecord } from './records'

/** A post with a video, as one of a row of them. */
export interface StripVideo extends FeedVideo {
  id?: Id | null
  /** The server's record. */
  raw?: ContentRecord
  type: string
  title: string
  author: string
  avatar: string
  views: number
  /** As "01:05". */
  durationText: string
  time: string
}
