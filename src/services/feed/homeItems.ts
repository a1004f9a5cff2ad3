import { presetImageUrl } from '@/services/media/imageUrls'
import { firstImage, type MediaValue } from '@/services/media/records'
import { nameOf } from '@/services/people/names'
import { firstPresent, toNumber, type Fields, type Id, type Numeric } from '@/services/values/fields'
import { htmlToPlainText } from '@/services/values/texts'
import type { ContentRecord } from './records'

/** What stands above the feed on the home page: pinned content and banners. */

export interface PinnedItem {
  id?: Id | null
  type: string
  title: string
  author: string
  comments: number
  likes: number
}

export function toPinnedItem(record: ContentRecord): PinnedItem {
  const author = record.user ?? record.operate_user
  return {
    id: record.id,
    type: firstPresent(record.data_type) ?? 'dynamic',
    title: firstPresent(record.title, htmlToPlainText(record.content)) ?? '置顶内容',
    author: nameOf(author),
    comments: toNumber(record.comment_count),
    likes: toNumber(record.like_number),
  }
}

export type BannerRecord = Fields<{
  id: Id
  img: MediaValue
  image: MediaValue
  cover: MediaValue
  /** 1 opens a web address, 2 a page of the app. */
  type: Numeric
  params: string
}>

export type Banner<T extends BannerRecord = BannerRecord> = Omit<T, 'img'> & {
  img: string
  originalImage: string
}

export function toBanner<T extends BannerRecord>(record: T): Banner<T> {
  const originalImage = firstImage(record.img, record.image, record.cover)
  return { ...record, originalImage, img: presetImageUrl(originalImage, 'banner') }
}
