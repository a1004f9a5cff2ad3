/*
 * Builds the detail page's view of a single post from its server record. normalizeContentDetail
 * picks the author and company from wherever the record keeps them, gathers images and goods
 * through local helpers, and takes the likes from reactionsTo. Missing values become blanks, zeros
 * or null, so even an empty record gives a complete result.
 */
import { isOffShelf } from '@/services/goods/look'
import { presetImageUrl } from '@/services/media/imageUrls'
import { mediaUrlOf } from '@/services/media/records'
import { withoutSeconds } from '@/services/values/dates'
import { entriesOf, firstPresent, toNumber, toText, type Id, type Numeric } from '@/services/values/fields'
import { placeNames } from '@/services/values/places'
import { htmlToPlainText } from '@/services/values/texts'
import { isOfficial, type FeedAuthor } from './authors'
import { firstMediaUrl, personOf, type DetailPerson } from './detailParts'
import { normalizeDetailVideos, type DetailVideo } from './detailVideos'
import { reactionsTo, type Likeable } from './reactions'
import type { ContentRecord } from './records'

/** A post as the page shows it that is about this one alone. */

export interface ContentDetail extends Likeable {
  id: Id
  type: string
  author: DetailPerson & Pick<FeedAuthor, 'userType'> & { hometown: string; companyAddress: string }
  rawHtml: string
  plainContent: string
  title: string
  originalImages: string[]
  /**
   * The originals in the detailMedia preset, in the same order, so an index in one list is valid
   * in the other.
   */
  images: string[]
  videos: DetailVideo[]
  goods: DetailGoods | null
  viewCount: number
  time: string
  isOwn: boolean
  likeCount: number
  commentCount: number
  shareTitle: string
}

interface DetailGoods {
  id?: Id | null
  title: string
  description: string
  price: Numeric
  image: string
  ownerId: Id
  isOffShelf: boolean
  imInfo: ContentRecord['im_info']
}

/** `viewerId` is the signed-in member's; empty for a guest. */
export function normalizeContentDetail(record: ContentRecord = {}, viewerId = ''): ContentDetail {
  // The member comes before the operating account. With neither, an empty person lets the fields
  // below fall back to their blanks.
  const person = record.user ?? record.operate_user ?? {}
  // A company on the record replaces the person's as a whole, but a field that it lacks is still
  // looked up on the person directly.
  const company = record.company ?? person.company ?? {}
  const rawHtml = firstPresent(record.content, record.desc) ?? ''
  const originalImages = imagesOf(record)
  return {
    id: firstPresent(record.id) ?? '',
    type: firstPresent(record.data_type) ?? 'dynamic',
    author: {
      ...personOf(record, person),
      userType: isOfficial(record) ? 2 : 1,
      hometown: placeNames(person.province, person.city, person.area).join('·'),
      companyName: firstPresent(company.company_name, person.company_name) ?? '',
      jobName: firstPresent(company.job_name, person.job_name) ?? '',
      companyAddress: firstPresent(company.address, person.address) ?? '',
    },
    rawHtml,
    plainContent: htmlToPlainText(rawHtml),
    title: htmlToPlainText(firstPresent(record.shareTitle, record.title)),
    originalImages,
    images: originalImages.map((url) => presetImageUrl(url, 'detailMedia')),
    videos: normalizeDetailVideos(record.videos),
    goods: goodsOf(record),
    viewCount: toNumber(firstPresent(record.view, record.view_number)),
    time: withoutSeconds(firstPresent(record.time, record.created_at)),
    isOwn: isOwnContent(record, viewerId),
    ...reactionsTo(record, viewerId),
    shareTitle:
      firstPresent(record.shareTitle, record.title, htmlToPlainText(record.content)) ?? 'Tavlo人脉',
  }
}

/** An account of the platform can have the same number as a member, who doesn't own its posts. */
export function isOwnContent(record: ContentRecord, viewerId: string): boolean {
  // The server's word settles it, even for a guest or when the author's id differs.
  if (Number(record.is_own) === 1) return true
  const authorId = toText(firstPresent(record.user_id, record.user?.id))
  // The viewer must not be empty, or a guest could match a post whose author is unknown. Ids are
  // compared as text, so 7 equals "7".
  return !isOfficial(record) && viewerId !== '' && authorId === viewerId
}

/** Good news has a picture of its own beside those of the post. */
function imagesOf({ imgs, telegram }: ContentRecord): string[] {
  const images = entriesOf(imgs).map(mediaUrlOf).filter(Boolean)
  const poster = mediaUrlOf(telegram?.image)
  // The poster goes last and only once: with images a and b, poster b changes nothing, while
  // poster c gives a, b, c.
  return poster && !images.includes(poster) ? [...images, poster] : images
}

function goodsOf({ user_goods: goods, im_info }: ContentRecord): DetailGoods | null {
  // Without goods the page gets null, not an object of blanks. The picture search below starts
  // with the cover, while the feed card starts with goods_imgs.
  if (!goods) return null
  return {
    id: goods.id,
    title: firstPresent(goods.title) ?? '',
    description: firstPresent(goods.desc) ?? '',
    price: firstPresent(goods.price) ?? '',
    image: presetImageUrl(
      firstMediaUrl(goods.cover, goods.goods_imgs, goods.detail_img, goods.img),
      'detailGoods',
    ),
    ownerId: firstPresent(goods.user_id, goods.user?.id) ?? '',
    isOffShelf: isOffShelf(goods),
    imInfo: im_info ?? null,
  }
}
