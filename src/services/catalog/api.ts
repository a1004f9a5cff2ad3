import { requestClient, type CallOptions, type QueryParams } from '@/services/request/client'
import type { ServerPage } from '@/services/request/pages'
import type { Fields, Id, Numeric } from '@/services/values/fields'

export interface Region {
  id: Id
  region_name: string
  /** 1 province, 2 city, 3 district */
  type: number
}

/** A tag that members can choose. */
export interface Tag {
  id: Id
  tag_name: string
  /** JSON text of the list of parent ids. */
  parent_id_arr?: string
  /** The tags of a group, in a tree. */
  child?: Tag[] | null
}

/** A chosen tag on a member, a contact or a post: the tag itself, or a row that holds it. */
export type TagRecord = Fields<{
  id: Id
  tag_id: Id
  tag_name: string
  name: string
  label: string
  tag: Fields<{ id: Id; tag_name: string }>
}>

interface SmsRequest {
  /** 1 and 3 sign in or up, 5 changes the number, 6 switches the teen mode off. */
  type: Numeric
  mobile: string
  /** What the member read from a picture, and the picture's key. */
  img_code?: string
  img_key?: string
}

/** What forms of many kinds ask for. */
export const formApi = {
  sendSms: (request: SmsRequest, options?: CallOptions) =>
    requestClient.post('/sms/send', request, options),
  checkSms: (body: object) => requestClient.post('/sms/check', body),
  regions: (params: { parent_id: Id }, options?: CallOptions) =>
    requestClient.get<Region[]>('/region/list', params, options),
  /**
   * Tags of every type: interests, industries, what a post is about. All in a list with `is_all`, in a tree with
   * `tree_data`, else in pages.
   */
  hobbies: (params: QueryParams, options?: CallOptions) =>
    requestClient.get<Tag[] | ServerPage<Tag>>('/tag/list', params, options),
  addHobby: (tag: object) => requestClient.post('/tag/add', tag),
}
