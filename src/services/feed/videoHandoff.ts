import { deepCopy } from '@/services/values/deepCopy'
import { toText } from '@/services/values/fields'
import type { ContentRecord } from './records'

let handedOver: ContentRecord | null = null

/** The video that the home tab has opened, so that the video page can show it before it has loaded its list. */
export const videoHandoff = {
  put(record: ContentRecord): void {
    handedOver = deepCopy(record)
  },

  /** Empties the slot in any case; nothing when the page was opened for another video. */
  take(id: unknown): ContentRecord | null {
    const record = handedOver
    handedOver = null
    return toText(record?.id) === toText(id) ? record : null
  },
}
