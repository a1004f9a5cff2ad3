import type { TagRecord } from '@/services/catalog/api'
import type { VideoRecord } from '@/services/feed/records'
import type { MediaValue } from '@/services/media/records'
import type { IdentityTag, PersonRecord, RegionRecord } from '@/services/people/records'
import type { UserCompany } from '@/services/profile/userApi'
import type { Fields, Id, Numeric } from '@/services/values/fields'

/** Which ways to maps a handed-out card offers: a record of switches, or a list of what is on. */
export type CardEntries =
  | Record<string, Numeric | null>
  | (string | Fields<Record<'key' | 'type' | 'code' | 'name', string> & Record<'enabled' | 'status' | 'value', Numeric>>)[]

/** A member's business card as one viewer may see it. */
export type CardDetail = PersonRecord &
  RegionRecord &
  Fields<{
    /** Empty for viewers who may not see it. */
    mobile: string
    /** 0 hides the number, 2 from those who are not certified. */
    is_show_mobile: Numeric
    /** 1 for the viewer's own card. */
    is_owner: Numeric
    /** 1 when the viewer has saved the member to the private contacts. */
    is_copied: Numeric
    /** 1 when the member shows whom they know. */
    is_link: Numeric
    hometown: string
    /** Industries. */
    user_tag: TagRecord[]
    user_tag_str: string
    identifies: IdentityTag[]
    /** The picture of the card that is handed out. */
    card_info: Fields<{ card_img_url: string }>
    company: UserCompany
    /** Only a card that was opened by a share code has these three. */
    card_img_url: string
    card_module: string
    entries: CardEntries
  }>

/** What a share code opens. The person stands in one of three fields, or in the answer itself. */
export type IndependentCard = CardDetail &
  Fields<{ card: CardDetail; user: CardDetail; user_info: CardDetail }>

export const visitSteps = ['view_card', 'view_goods_showcase', 'open_goods', 'open_dynamic'] as const
export type VisitStep = (typeof visitSteps)[number]

/** Tells a card's owner what a visitor does. */
export interface CardVisitReport {
  owner_user_id: number
  step_type: VisitStep
  /** 0 when none is known yet. */
  session_id: number
  force_new_session?: 1
  /** Only guests have one. */
  tourist_id?: string
  goods_id?: number
  content_id?: number
}

export type CardVisitStepRecord = Fields<{
  step_type: string
  title: string
  label: string
  step_name: string
  time: string
  goods_title: string
  goods_cover: MediaValue
  content: string
  imgs: MediaValue[]
  videos: VideoRecord[]
  cover: MediaValue
}>

type Visitor = Fields<{ id: Id; name: string; icon: string; is_guest: Numeric }>

/** One visit to the member's card. */
export type CardVisitRecord = Fields<{
  id: Id
  session_id: Id
  session: Id | Fields<{ id: Id }>
  visitor: Visitor
  user: Visitor
  is_guest: Numeric
  avatar: string
  visitor_avatar: string
  visitor_label: string
  started_at: string
  created_at: string
  path_text: string
  trail: string
  summary: string
  steps: CardVisitStepRecord[]
}>

type Paging = Fields<Record<'current_page' | 'last_page' | 'total', Numeric>>

/** Comes bare, or in a record that tells the pages in one of three places. */
export type CardVisitPage =
  | CardVisitRecord[]
  | (Paging &
      Fields<Record<'data' | 'list' | 'items', CardVisitRecord[]> & Record<'meta' | 'pagination', Paging>>)

export type CardVisitTotals = Fields<Record<'days' | 'visitor_count' | 'include_guest', Numeric>>

/** Whether the owner is told of visits in WeChat, and whether the owner's account can be reached there. */
export type VisitNotifyStatus = Fields<Record<'visit_notify_enabled' | 'wx_oa_bound', Numeric>>
