import type { ApplicantRecord } from '@/services/activities/applicants'
import type { TagRecord } from '@/services/catalog/api'
import type { GoodsRecord } from '@/services/goods/records'
import type { MediaValue } from '@/services/media/records'
import type { PersonRecord, RegionRecord } from '@/services/people/records'
import type { Fields, Id, Numeric } from '@/services/values/fields'

/** The server's record of a post, a demand, an activity, a piece of news, a video or a sale. */
export type ContentRecord = Fields<{
  id: Id
  /** "dynamic", "businesses", "activities", "tribe_activities", "telegram", "video" and others. */
  data_type: string
  title: string
  content: string
  desc: string
  shareTitle: string
  imgs: MediaValue[]
  videos: VideoRecord[]
  /** Videos of others that go with it. */
  videoData: ContentRecord[]
  cover: MediaValue
  tags: (string | TagRecord)[]
  locations: LocationRecord
  user: PersonRecord
  operate_user: PersonRecord & Fields<{ type: Numeric }>
  company: PersonRecord['company']
  user_id: Id
  branch_id: Id
  branch_info: OrganizationInfo
  commerce_club_id: Id
  commerce_club_info: OrganizationInfo
  is_my_collect: Numeric
  auth_info: string
  user_achievement: PersonRecord['user_achievement']
  is_auth: Numeric
  telegram: Fields<{ image: MediaValue }>
  like_number: Numeric
  /** A count, or who likes it. */
  content_like: Numeric | LikeRecord[]
  content_like_data: LikeRecord[]
  is_user_like: Numeric
  comment: CommentRecord[]
  comment_count: Numeric
  activity: ActivityTerms
  activityApplyUsers: ApplicantRecord[] | Record<string, ApplicantRecord>
  activity_apply: ApplicantRecord[] | Record<string, ApplicantRecord>
  status: string
  status_str: string
  currentApply: Fields<{ id: Id }>
  businesses: DemandFacts
  user_goods: GoodsRecord
  /** Of the goods' owner. */
  im_info: PersonRecord['im_info']
  /** How often it was opened. */
  view: Numeric
  view_number: Numeric
  /** 1 for the reader's own. */
  is_own: Numeric
  /** 1 when the reader follows the author. */
  is_concern: Numeric
  /** 1 for a friend of the reader's, 3 for an account of the platform. */
  is_friends: Numeric
  /** 1 when it stands first among the news of its organisation. */
  is_top: Numeric
  /** 0 when the author's business card leaves it out. */
  show_on_card: Numeric
  created_at: string
  time: string
}>

/** What a demand is about, and whom to call. */
export type DemandFacts = Fields<{
  industry: string
  industry_id: Id
  contacts: string
  contact_number: string
}>

type LikeRecord = Fields<{ id: Id; user_id: Id; user: Fields<{ id: Id; name: string }> }>

export type VideoRecord = Fields<{
  url: string
  src: string
  path: string
  cover: MediaValue
  poster: MediaValue
  img: MediaValue
  width: Numeric
  height: Numeric
  is_vertical: Numeric
  time: Numeric
}>

export type LocationRecord = RegionRecord &
  Fields<{ name: string; address: string; latitude: Numeric; longitude: Numeric }>

/** The chamber of commerce or the branch alliance in whose name somebody posts. */
export type OrganizationInfo = Fields<{
  id: Id
  title: string
  background_icon: MediaValue
  president: Fields<{ job: string }>[]
  address: string
  full_address: string
  city: string
  area: string
}>

export type CommentRecord = Fields<{
  id: Id
  content: string
  user: PersonRecord
  user_id: Id
  company: PersonRecord['company']
  user_achievement: PersonRecord['user_achievement']
  is_auth: Numeric
  created_at: string
  time: string
  is_user_like: Numeric
  like_number: Numeric
  like_data: LikeRecord[]
  /** 1 when the reader may delete it. */
  can_del: Numeric
  /** Whom it answers. */
  reply_user: Fields<{ id: Id; name: string }>
  reply_comment: CommentRecord[]
}>

/** Somebody who likes a post: a member, or an account of the platform. */
export type LikerRecord = Fields<{
  user_id: Id
  user: PersonRecord
  operate_user: PersonRecord & Fields<{ type: Numeric }>
  company: PersonRecord['company']
}>

export type ActivityTerms = Fields<{
  begin_at: string
  end_at: string
  apply_end_at: string
  number: Numeric
  price: Numeric
  /** 1 when points can pay for a part of it, at most this many yuan. */
  is_deductible: Numeric
  deductible_amount: Numeric
  data_type: Numeric
  type: Numeric
  group: string | string[]
  content_id: Id
  /** 1 for all members, 2 for certified ones. */
  apply_user_type: Numeric
  is_show: Numeric
}>
