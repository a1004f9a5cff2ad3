/*
 * Turns a server row about a person into the flat card that the screens use. toContactCard first
 * finds the part of the row that describes the person, then fills company, job, phone and
 * coordinates from the row itself before that part. The helpers below it choose pictures, badge
 * and tags, and the mode decides where tags, address and hometown come from. Nothing is kept
 * between calls, and the card holds on to its row as `raw`.
 */
import { addressLabel } from '@/services/location/address'
import { applyOssProcess, presetImageUrl } from '@/services/media/imageUrls'
import { firstImage, parseMediaList, type MediaValue } from '@/services/media/records'
import { givenNameOf } from '@/services/people/names'
import type { Achievement, AvatarUser, PersonRecord } from '@/services/people/records'
import {
  entriesOf,
  firstPresent,
  toNumber,
  type Fields,
  type Id,
  type Numeric,
} from '@/services/values/fields'
import { cityAreaText, distanceText } from '@/services/values/places'

/** Cards of nearby members and of the member's own contacts. */

type ContactPerson = PersonRecord &
  Fields<{ contact_number: string; latitude: Numeric; longitude: Numeric }>

/**
 * The same name or address can come under several of these keys; toTagDetail takes the first that
 * is present.
 */
type TagFields = Fields<{
  identity_name: string
  tag_name: string
  name: string
  url: string
  href: string
  link: string
}>

/** Who somebody is, or a trade: a text, a tag, or a row that holds one. */
type TagEntry = string | (TagFields & Fields<{ tag_id: Id; tag: TagFields & Fields<{ id: Id }> }>)

export type ContactRecord = ContactPerson &
  Fields<{
    user: ContactPerson
    user_info: ContactPerson
    operate_user: ContactPerson
    user_type: Numeric
    relate_name: string
    distance: Numeric
    remark: string
    full_address: string
    /**
     * Used before nxEnvironment_imgs, which counts only when this yields no picture.
     */
    environment_imgs: string | MediaValue[]
    nxEnvironment_imgs: string | MediaValue[]
    product_imgs: string | MediaValue[]
    user_tags: TagEntry[]
    identifies: TagEntry[]
    is_copied: Numeric
  }>

/**
 * With 'private' the tags come from `user_tags`, the address includes the region, and the hometown
 * stays empty.
 */
export type ContactMode = 'nearby' | 'private'

export interface TagDetail {
  name: string
  url: string
}

export interface ContactCardView {
  id?: Id
  name: string
  avatar: string
  role: string
  company: string
  companyName: string
  distance: string
  relation: string
  address: string
  hometown: string
  originalImages: string[]
  /**
   * The same pictures in the same order as `originalImages`, each with the 'contact' preset
   * applied.
   */
  images: string[]
  tagDetails: TagDetail[]
  /**
   * The names of `tagDetails`, in the same order.
   */
  tags: string[]
  authenticated: boolean
  avatarUser: AvatarUser
  latitude: number
  longitude: number
  copied: boolean
  /**
   * Can differ from `id`, which prefers the id of the row; for an operated account the operation
   * id comes first.
   */
  userId?: Id
  phone: string
  /** 1 a member, 2 an operated account. */
  userType: 1 | 2
  isPrivate: boolean
  markerIcon: string
  /**
   * The very object that was passed in, so changing it changes the caller's row.
   */
  raw: ContactRecord
}

const markerProcess = 'image/resize,m_fill,h_140,w_140/circle,r_108/format,webp'

export function toContactCard(
  record: ContactRecord,
  mode: ContactMode = 'nearby',
): ContactCardView {
  // Only null and undefined are passed over: an empty `user` object is still taken as the person.
  // A flat row, with none of the three, describes the person itself.
  const person = record.user ?? record.user_info ?? record.operate_user ?? record
  const isPrivate = mode === 'private'
  // An operate_user makes the row an account only when there is no `user` beside it; a user_type
  // of 2 does so in either case.
  const isOperated =
    toNumber(record.user_type) === 2 || Boolean(record.operate_user && !record.user)
  // One icon serves both the avatar and the map marker, each with its own processing.
  const icon = firstImage(record.icon, person.icon, person.avatar)
  const company = firstPresent(record.company_name, person.company_name) ?? ''
  const originalImages = picturesOf(record)
  const tagDetails = toTagDetails(isPrivate ? record.user_tags : record.identifies)
  // Anything but zero counts, so 2 is authenticated; '0' and a missing value are not. The card's
  // avatarUser gets this reduced to 1 or 0.
  const authenticated = toNumber(firstPresent(record.is_auth, person.is_auth)) !== 0
  return {
    id: firstPresent(record.id, record.user_id, person.id),
    name: givenNameOf(record, person) || '未命名用户',
    avatar: presetImageUrl(icon, 'avatar90'),
    role: firstPresent(record.job_name, person.job_name) ?? '',
    company,
    companyName: company,
    distance: distanceText(record.distance),
    relation: firstPresent(record.relate_name, record.remark) ?? '',
    address: firstPresent(record.full_address, isPrivate ? addressLabel(record) : record.address, record.city) ?? '',
    // The region of a private contact is that of the office.
    hometown: isPrivate ? '' : cityAreaText(person),
    originalImages,
    images: originalImages.map((url) => presetImageUrl(url, 'contact')),
    tagDetails,
    tags: tagDetails.map(({ name }) => name),
    authenticated,
    avatarUser: { user_achievement: badgeOf(record, person), is_auth: authenticated ? 1 : 0 },
    latitude: toNumber(firstPresent(record.latitude, person.latitude)),
    longitude: toNumber(firstPresent(record.longitude, person.longitude)),
    copied: toNumber(record.is_copied) === 1,
    userId: firstPresent(
      ...(isOperated ? [record.operation_user_id, person.operation_user_id] : []),
      record.user_id,
      person.id,
    ),
    phone: firstPresent(record.contact_number, person.contact_number) ?? '',
    userType: isOperated ? 2 : 1,
    isPrivate,
    markerIcon: applyOssProcess(icon, markerProcess, { replace: true, allowRemote: true }),
    raw: record,
  }
}

/** Names a person among others; operated accounts count from 1 like members. */
export const personKey = ({ userType, id }: ContactCardView) => `${userType}-${id}`

/** The first pictures of the business and its products. */
function picturesOf(record: ContactRecord): string[] {
  // The two environment lists are never mixed. Product pictures fill what is left of three places:
  // one environment picture leaves room for two, and three leave none.
  const environment = parseMediaList(record.environment_imgs)
  return [
    ...(environment.length ? environment : parseMediaList(record.nxEnvironment_imgs)),
    ...parseMediaList(record.product_imgs),
  ].slice(0, 3)
}

function badgeOf(record: ContactRecord, person: ContactPerson): Achievement {
  // A badge on the row hides the person's even when it has no icon. The icon may lie in a nested
  // `achievement` or directly on the badge, and the answer has the nested form for both.
  const badge = record.user_achievement ?? person.user_achievement
  const icon = firstImage(badge?.achievement?.icon, badge?.icon)
  return icon ? { achievement: { icon } } : {}
}

function toTagDetails(tags: TagEntry[] | null | undefined): TagDetail[] {
  // Entries without a name are dropped here, so `tags` and `tagDetails` on the card stay equal in
  // length.
  return entriesOf(tags)
    .map(toTagDetail)
    .filter(({ name }) => name)
}

function toTagDetail(entry: TagEntry): TagDetail {
  if (typeof entry === 'string') return { name: entry, url: '' }
  const { identity_name, tag_name, name, url, href, link, tag } = entry
  // The entry's own fields go before those of its nested `tag`, and empty text is skipped: an
  // empty identity_name with tag_name '校友' gives '校友'. Name and address are chosen separately, so
  // one may come from the entry and the other from its `tag`.
  return {
    name: firstPresent(identity_name, tag_name, name, tag?.tag_name, tag?.name) ?? '',
    url: firstPresent(url, href, link, tag?.url, tag?.href, tag?.link) ?? '',
  }
}
