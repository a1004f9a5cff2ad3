/*
 * Turns activity records and sign-ups into the objects that lists and an activity's own page work
 * with. toActivityItem lays its fields over a copy of the row, while toActivityDetail builds a new
 * object and keeps the record's own fields only inside shareContent. Both read nested parts
 * through fallbacks, so a record without terms, location or current application still gives a
 * complete result. Nothing is fetched and no record is changed.
 */
import type { ActivityTerms, ContentRecord, LocationRecord, VideoRecord } from '@/services/feed/records'
import { presetImageUrl, videoSnapshotUrl } from '@/services/media/imageUrls'
import { mediaPathOf, type MediaValue } from '@/services/media/records'
import { givenNameOf } from '@/services/people/names'
import {
  entriesOf,
  fieldsOf,
  firstPresent,
  splitList,
  toNumber,
  toText,
  type Fields,
  type Id,
  type Numeric,
} from '@/services/values/fields'
import { htmlToPlainText } from '@/services/values/texts'
import { toApplicants, type Applicant } from './applicants'

/** Activities in lists and on their own page. */

export type ActivityRecord = Omit<ContentRecord, 'content'> &
  Fields<{
    /** HTML, or the content that a list row belongs to. */
    content: string | Fields<{ title: string; content: string; cover: MediaValue }>
    content_id: Id
    /**
     * 1 makes the activity the member's own, whatever user_id says.
     */
    is_own: Numeric
    publisher: Fields<{ name: string; nickname: string }>
    /** The official account behind it. */
    operation_user_id: Id
    /** An article about it. */
    tweet_link: string
  }>

/** What a member has signed up for. */
export type ActivityApplication = Omit<ActivityRecord, 'status' | 'content'> &
  Fields<{
    /** 0 under review, 1 accepted, 2 turned down, 3 cancelled, 4 waits for payment. */
    status: Numeric
    content: ContentRecord
    pay_price: Numeric
    /** Its state is "no_pay" or "pay_wait_audit" until it is paid. */
    order: Fields<{ id: Id; pay_price: Numeric; pay_status: string }>
  }>

interface ActivityItemFields<Row> {
  /**
   * The row as it came. Fields that are replaced in the item, such as a sign-up's numeric status,
   * can still be read here in their first form.
   */
  raw: Row
  id: Id
  /**
   * Differs from id for a sign-up: id is then the sign-up's, this one the activity's.
   */
  contentId: Id
  title: string
  description: string
  coverOriginal: string
  cover: string
  location: LocationRecord
  displayAddress: string
  activity: ActivityTerms & {
    beginAt: string
    endAt: string
    applyEndAt: string
    number: Numeric
  }
  currentApplyId: Id
  /** Where the member stands: "wait", "wait_pay", "finish", "end", "audit". */
  status: string
  statusText: string
}

/**
 * Omit comes first because a plain intersection would demand both types of a shared key: a status
 * that is Numeric in the row and string in the item.
 */
export type ActivityItem<Row = ActivityRecord> = Omit<Row, keyof ActivityItemFields<Row>> &
  ActivityItemFields<Row>

export function toActivityItem<Row extends ActivityRecord | ActivityApplication>(
  record: Row,
): ActivityItem<Row> {
  const terms = record.activity ?? {}
  const location = record.locations ?? {}
  // Content may be HTML or an object; its title, text and cover serve only where the row has none
  // of its own.
  const content = fieldsOf(record.content)
  const coverOriginal = mediaPathOf(firstPresent(record.cover, content.cover))
  // The spread has to stay first, or the row's fields would overwrite the prepared ones. A sign-up
  // with id 9 and terms.content_id 4 gets id 9 and contentId 4; without a currentApply, its
  // currentApplyId is 9 too.
  return {
    ...record,
    raw: record,
    id: firstPresent(record.id, terms.content_id) ?? '',
    contentId: firstPresent(terms.content_id, record.content_id, record.id) ?? '',
    title: htmlToPlainText(firstPresent(record.title, content.title)),
    description: htmlToPlainText(firstPresent(record.desc, content.content)),
    coverOriginal,
    cover: presetImageUrl(coverOriginal, 'activityBanner'),
    location,
    displayAddress: location.address ?? '',
    activity: { ...terms, ...timesOf(terms), number: terms.number ?? '' },
    currentApplyId: firstPresent(record.currentApply?.id, record.id) ?? '',
    status: toText(record.status),
    statusText: record.status_str ?? '',
  }
}

/**
 * Gives the item and the detail the same three names for times; an unknown time is "".
 */
function timesOf(terms: ActivityTerms) {
  return {
    beginAt: terms.begin_at ?? '',
    endAt: terms.end_at ?? '',
    applyEndAt: terms.apply_end_at ?? '',
  }
}

export interface ActivityVideo {
  url: string
  poster: string
  vertical: boolean
}

export function toActivityVideo(record: VideoRecord): ActivityVideo {
  const url = firstPresent(record.url, record.src, record.path) ?? ''
  const cover = mediaPathOf(firstPresent(record.cover, record.poster, record.img))
  // The snapshot of the video is used only when there is no cover to make an address from. Only
  // is_vertical 1, as number or text, counts as vertical.
  return {
    url,
    poster:
      presetImageUrl(cover, 'activityBanner') || videoSnapshotUrl(url, { width: 750, height: 423 }),
    vertical: Number(record.is_vertical) === 1,
  }
}

export interface ActivityDetail {
  id: Id
  title: string
  publisherName: string
  rawHtml: string
  originalImages: string[]
  images: string[]
  coverOriginal: string
  cover: string
  videos: ActivityVideo[]
  typeLabel: string
  activity: {
    beginAt: string
    endAt: string
    applyEndAt: string
    number: Numeric
    price: Numeric
    priceType: number
    sourceType: number
    groups: string[]
    isForCertified: boolean
  }
  location: LocationRecord
  applicants: Applicant[]
  status: string
  statusText: string
  currentApplyId: Id
  isOwn: boolean
  canEdit: boolean
  shareTitle: string
  shareImage: string
  /** What the share service is given. */
  shareContent: ContentRecord
}

/**
 * Without currentUserId, ownership rests on is_own alone.
 */
export function toActivityDetail(record: ActivityRecord, currentUserId: Id = ''): ActivityDetail {
  const terms = record.activity ?? {}
  // Entries without a path are dropped here, so images[0] below is the first usable picture, and
  // originalImages and images keep the same order and length.
  const images = entriesOf(record.imgs).map(mediaPathOf).filter(Boolean)
  const videos = entriesOf(record.videos)
    .map(toActivityVideo)
    .filter(({ url }) => url)
  // Unlike the list item, the detail falls back on the first picture when the record has no cover.
  const cover = firstPresent(mediaPathOf(record.cover), images[0]) ?? ''
  // Content in object form gives "" here; its inner HTML isn't looked up.
  const rawHtml = typeof record.content === 'string' ? record.content : ''
  const isOwn = isOwnActivity(record, currentUserId)
  const shareTitle = firstPresent(record.shareTitle, record.title) ?? 'Tavlo人脉活动'
  // An own activity can be edited until its status is "end". In shareContent the spread comes
  // first, so that the prepared content, pictures, videos and cover replace the raw ones, and each
  // data_type but "tribe_activities" becomes "activities".
  return {
    id: record.id ?? '',
    title: htmlToPlainText(record.title),
    publisherName: publisherName(record),
    rawHtml,
    originalImages: images,
    images: images.map((url) => presetImageUrl(url, 'activityBanner')),
    coverOriginal: cover,
    cover: presetImageUrl(cover, 'activityBanner'),
    videos,
    typeLabel: typeLabels[Number(terms.type)] ?? '用户',
    activity: {
      ...timesOf(terms),
      number: terms.number ?? '',
      price: terms.price ?? '',
      priceType: toNumber(terms.data_type),
      sourceType: toNumber(terms.type),
      groups: splitList(terms.group),
      isForCertified: Number(terms.apply_user_type) === 2,
    },
    location: record.locations ?? {},
    applicants: toApplicants(record.activityApplyUsers || record.activity_apply),
    status: record.status ?? '',
    statusText: record.status_str ?? '',
    currentApplyId: record.currentApply?.id ?? '',
    isOwn,
    canEdit: isOwn && record.status !== 'end',
    shareTitle,
    shareImage: cover,
    shareContent: {
      ...record,
      content: rawHtml,
      data_type: record.data_type === 'tribe_activities' ? 'tribe_activities' : 'activities',
      imgs: images,
      videos,
      cover,
      shareTitle,
    },
  }
}

/**
 * Looked up by terms.type; a missing or different type is labelled "用户" by toActivityDetail.
 */
const typeLabels: Record<number, string> = { 1: '平台', 2: '部落' }

function isOwnActivity(record: ActivityRecord, currentUserId: Id): boolean {
  // Both ids are compared as text, so 5 matches "5". The check for "" keeps a record without an
  // owner from belonging to a visitor without an id.
  const owner = toText(firstPresent(record.user_id, record.user?.id))
  return Number(record.is_own) === 1 || (owner !== '' && toText(currentUserId) === owner)
}

/** The first name of the people behind an activity that isn't blank. */
export function publisherName({ user, operate_user, publisher }: ActivityRecord): string {
  return givenNameOf(user, operate_user, publisher)
}
