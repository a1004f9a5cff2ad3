/*
 * Turns a server record of any kind into the one card shape of the feed. toFeedCard settles the
 * kind, the plain text and the media first, then lets small helpers derive the place, tags,
 * likers, activity, business and goods. A card has an activity and a business part whatever its
 * kind, filled with blanks where the record has nothing, while goods is null without user_goods.
 * The signed-in member's id is read during the conversion, so a card keeps the id of that moment.
 */
import { toApplicants, type Applicant } from '@/services/activities/applicants'
import type { TagRecord } from '@/services/catalog/api'
import { isOffShelf } from '@/services/goods/look'
import type { GoodsRecord } from '@/services/goods/records'
import { presetImageUrl } from '@/services/media/imageUrls'
import { firstImage, mediaList } from '@/services/media/records'
import { nameOf } from '@/services/people/names'
import { currentMemberId } from '@/services/profile/memberId'
import { entriesOf, firstPresent, toNumber, toText, type Id, type Numeric } from '@/services/values/fields'
import { placeNames, provinceLabel } from '@/services/values/places'
import { htmlToPlainText, textDisplayWidth } from '@/services/values/texts'
import { authorOf, type FeedAuthor } from './authors'
import { toCommentRows, type CommentPreview } from './comments'
import { feedMedia, type FeedMedia } from './media'
import type { Likeable } from './reactions'
import type { ContentRecord, LocationRecord } from './records'

/** Cards of the feed, whatever kind of content they show. */

export interface FeedCard extends FeedMedia, FeedAuthor, Likeable {
  id?: Id | null
  kind: 'content'
  /** As `data_type`, but "activities" for the activities of a tribe as well. */
  type: string
  data_type: string
  shareTitle: string
  imgs: string[]
  user_goods: GoodsRecord | null
  /**
   * Comes from is_my_collect and is 1 when the record does not give it, so a missing value does
   * not read as 0.
   */
  isMyCollect: number
  createdAt: string
  title: string
  content: string
  /**
   * Display width of the plain text, not its string length, so markup doesn't count.
   */
  contentLength: number
  /** The card shows the whole text. */
  expanded: boolean
  originalCover: string
  cover: string
  location?: string
  locationDetail: LocationRecord | null
  tags: string[]
  likes: number
  /**
   * Without comment_count this is the number of entries in the record's comment list; replies
   * inside them are not added.
   */
  comments: number
  likeUsers: { id?: Id | null; name: string }[]
  /**
   * At most three rows, replies included: a comment with four replies fills them with itself and
   * its first two replies, provided their authors are known.
   */
  commentRows: CommentPreview[]
  activity: FeedActivity
  business: FeedBusiness
  goods: FeedGoods | null
}

interface FeedActivity {
  beginAt: string
  endAt: string
  applyEndAt: string
  number: Numeric
  price: Numeric
  /**
   * Read from data_type of the activity's terms, which is a different field from the data_type of
   * the card.
   */
  priceType: number
  applicantUsers: Applicant[]
  applicants: number
  status: string
  statusText: string
  currentApplyId: Id
}

interface FeedBusiness {
  industry: string
  contacts: string
  contactNumber: string
  province?: string
  city?: string
  locationText: string
}

export interface FeedGoods {
  id?: Id | null
  title: string
  description: string
  price: Numeric
  image: string
  ownerId?: Id
  isOffShelf: boolean
}

/**
 * Kinds that share the card type "activities". Only "activity" is renamed in data_type too;
 * "tribe_activities" keeps its own name there, so the two can still be told apart.
 */
const activityTypes = ['activity', 'activities', 'tribe_activities']

/** A default that is no text counts as "dynamic", so that a list can be mapped as it is. */
export function toFeedCard(
  record: ContentRecord,
  defaultType: string | number = 'dynamic',
): FeedCard {
  // Array.map passes the index as second argument, so records.map(toFeedCard) arrives here with 0,
  // 1, 2, which must not become a type.
  const ownType = typeof defaultType === 'string' ? defaultType : 'dynamic'
  // The record's own kind wins over the default. For "tribe_activities" the card gets type
  // "activities" and data_type "tribe_activities".
  const dataType = firstPresent(record.data_type) ?? ownType
  const type = activityTypes.includes(dataType) ? 'activities' : dataType
  const content = htmlToPlainText(firstPresent(record.content, record.desc))
  const media = feedMedia(record)
  const originalCover = firstImage(record.cover, record.imgs)
  // The spreads stand first, so a field named below them replaces one of the same name from the
  // author or the media.
  return {
    ...authorOf(record, type),
    ...media,
    id: record.id,
    kind: 'content',
    type,
    data_type: dataType === 'activity' ? 'activities' : dataType,
    shareTitle: htmlToPlainText(firstPresent(record.shareTitle, record.title, content)),
    imgs: media.originalImages.length ? media.originalImages : mediaList([record.telegram?.image]),
    user_goods: record.user_goods ?? null,
    isMyCollect: Number(firstPresent(record.is_my_collect) ?? 1),
    createdAt: toText(record.created_at),
    title: htmlToPlainText(record.title),
    content,
    contentLength: textDisplayWidth(content),
    expanded: false,
    originalCover,
    cover: presetImageUrl(originalCover, 'feedActivity'),
    location: placeOf(record.locations),
    locationDetail: record.locations ?? null,
    tags: tagsOf(record),
    likes: toNumber(firstPresent(record.like_number, record.content_like)),
    comments: toNumber(firstPresent(record.comment_count, entriesOf(record.comment).length)),
    viewerId: currentMemberId(),
    liked: Number(record.is_user_like) === 1,
    likeUsers: likeUsersOf(record),
    commentRows: toCommentRows(record.comment),
    activity: activityOf(record),
    business: businessOf(record),
    goods: record.user_goods ? goodsOf(record.user_goods) : null,
  }
}

function placeOf(locations: LocationRecord | null | undefined): string | undefined {
  // Undefined means that the record has no location at all; "" means that it has one with neither
  // address nor city.
  return locations ? (firstPresent(locations.address, locations.city) ?? '') : undefined
}

function tagsOf({ tags }: ContentRecord): string[] {
  // Tags without a usable name become "" in tagName and are dropped here, so the list can be
  // shorter than the record's.
  return entriesOf(tags).map(tagName).filter(Boolean)
}

function tagName(tag: string | TagRecord): string {
  if (typeof tag === 'string') return tag
  return firstPresent(tag.tag_name, tag.name, tag.label, tag.tag?.tag_name) ?? ''
}

function likeUsersOf({ content_like_data: likes }: ContentRecord): FeedCard['likeUsers'] {
  // The outer entriesOf works on the users taken from the likes, before their ids and names are
  // read below.
  const users = entriesOf(entriesOf(likes).map((like) => like.user))
  return users.map((user) => ({ id: user.id, name: nameOf(user) }))
}

function activityOf(record: ContentRecord): FeedActivity {
  const terms = record.activity ?? {}
  // An empty list is truthy, so activity_apply is consulted only when activityApplyUsers is
  // missing or otherwise falsy. The applicant count is the length of the converted list, not a
  // number from the server.
  const applicantUsers = toApplicants(record.activityApplyUsers || record.activity_apply)
  return {
    beginAt: toText(terms.begin_at),
    endAt: toText(terms.end_at),
    applyEndAt: toText(terms.apply_end_at),
    number: terms.number ?? '',
    price: terms.price ?? '',
    priceType: toNumber(terms.data_type),
    applicantUsers,
    applicants: applicantUsers.length,
    status: record.status ?? '',
    statusText: firstPresent(record.status_str) ?? '报名',
    currentApplyId: record.currentApply?.id ?? '',
  }
}

function businessOf(record: ContentRecord): FeedBusiness {
  const { industry, contacts, contact_number } = record.businesses ?? {}
  // As with the card's location, province and city are undefined without a place and "" when the
  // place lacks them. locationText is a string in both cases.
  const place = record.locations
  return {
    industry: industry ?? '',
    contacts: contacts ?? '',
    contactNumber: contact_number ?? '',
    province: place ? (place.province ?? '') : undefined,
    city: place ? (place.city ?? '') : undefined,
    locationText: placeNames(provinceLabel(place?.province), place?.city).join(''),
  }
}

function goodsOf(goods: GoodsRecord): FeedGoods {
  // Prefers goods_imgs, then detail_img, and asks for one picture only. When that gives none,
  // picture is undefined and img, then cover, takes its place below.
  const [picture] = mediaList(firstPresent(goods.goods_imgs, goods.detail_img), 1)
  return {
    id: goods.id,
    title: goods.title ?? '',
    description: goods.desc ?? '',
    price: goods.price ?? '',
    image: presetImageUrl(picture ?? firstImage(goods.img, goods.cover), 'feedGoods'),
    ownerId: firstPresent(goods.user_id, goods.user?.id),
    isOffShelf: isOffShelf(goods),
  }
}
