import type { MediaValue } from '@/services/media/records'
import type { PersonRecord } from '@/services/people/records'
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
  cover: MediaValue
  tags: (string | TagRecord)[]
  locations: LocationRecord
  user: PersonRecord
  operate_user: PersonRecord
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
  content_like: Numeric
  content_like_data: Fields<{ user: Fields<{ id: Id; name: string }> }>[]
  is_user_like: Numeric
  comment: CommentRecord[]
  comment_count: Numeric
  activity: ActivityTerms
  activityApplyUsers: unknown
  activity_apply: unknown
  status: string
  status_str: string
  currentApply: Fields<{ id: Id }>
  businesses: Fields<{ industry: string; contacts: string; contact_number: string }>
  user_goods: GoodsRecord
  created_at: string
}>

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

export type TagRecord = Fields<{
  tag_name: string
  name: string
  label: string
  tag: Fields<{ tag_name: string }>
}>

export type LocationRecord = Fields<{
  address: string
  city: string
  province: string
  latitude: Numeric
  longitude: Numeric
}>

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
  user: Fields<{ id: Id; name: string }>
  reply_comment: CommentRecord[]
}>

export type ActivityTerms = Fields<{
  begin_at: string
  end_at: string
  apply_end_at: string
  number: Numeric
  price: Numeric
  data_type: Numeric
  type: Numeric
  group: string | string[]
  content_id: Id
}>

export type GoodsRecord = Fields<{
  id: Id
  title: string
  desc: string
  price: Numeric
  goods_imgs: MediaValue[]
  detail_img: MediaValue[]
  img: MediaValue
  cover: MediaValue
  user_id: Id
  user: Fields<{ id: Id }>
}>
