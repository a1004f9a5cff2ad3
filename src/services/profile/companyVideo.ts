import type { PickedVideo } from '@/services/mediaPicker'
import { uploadShortVideo, type StoredVideo } from '@/services/upload/shortVideo'
import { fieldsOf, parseJson, type Id } from '@/services/values/fields'

/** The records with an address, of a list that may have come as JSON. */
export function parseUrlItems<T extends { url?: unknown }>(value: readonly T[] | string | null | undefined): T[] {
  const list = typeof value === 'string' ? parseJson(value) : value
  return Array.isArray(list) ? list.filter((item) => fieldsOf(item).url) : []
}

/** The video in which a company introduces itself. */
export const uploadCompanyVideo = (video: PickedVideo, userId: Id): Promise<StoredVideo> =>
  uploadShortVideo(video, userId, 'files/client/company_info/')
