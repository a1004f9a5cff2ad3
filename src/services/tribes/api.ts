import type { MediaValue } from '@/services/media/records'
import { requestClient, type QueryParams } from '@/services/request/client'
import type { ServerPage } from '@/services/request/pages'
import type { Fields, Id, Numeric } from '@/services/values/fields'

/** Tribes are groups of members with a common interest or home town. */

type ApplicationFields = Fields<{
  id: Id
  updated_at: string
  /** 0 waits, 1 is accepted, 2 is refused. */
  status: Numeric
  /** Why it was refused. */
  audit_desc: string
}>

type TribeFields = Fields<{ logo: MediaValue; name: string }>

export type TribeJoining = ApplicationFields &
  Fields<{
    tribe: TribeFields
    /** Why the member wants to join. */
    desc: string
  }>

/** The tribe that a member wants to found. */
export type TribeFounding = ApplicationFields &
  TribeFields &
  Fields<{
    tags: Fields<{ tag_name: string }>[]
    /** What it is about. */
    desc: string
  }>

/** What has become of the member's applications. */
export const tribeApplyApi = {
  applyList: (params: QueryParams = {}) =>
    requestClient.get<ServerPage<TribeJoining>>('/tribes/apply/list', params),
  createApplyList: (params: QueryParams = {}) =>
    requestClient.get<ServerPage<TribeFounding>>('/tribes/create/apply/list', params),
}
