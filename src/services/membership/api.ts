import { requestClient } from '@/services/request/client'
import type { Fields, Id, Numeric } from '@/services/values/fields'

export type MembershipLevel = Fields<{
  id: Id
  level_name: string
  desc: string
  front_color: string
  /** Of a year at least. */
  start_price: Numeric
  /** What it offers, as HTML. */
  equity: string
}>

/** A level for some time. */
export type LevelCombo = Fields<{
  id: Id
  level_id: Id
  level_combo_name: string
  price: Numeric
}>

type PlacedOrder = Fields<{
  order_id: Id
  created_at: string
  pay_price: Numeric
}>

export const levelApi = {
  levelList: () => requestClient.get<MembershipLevel[]>('/user/level/list'),
  comboList: (params: { level_id: Id }) => requestClient.get<LevelCombo[]>('/user/level/combo/list', params),
  pay: (order: { level_combo_id: Id }) => requestClient.post<PlacedOrder>('/user/level/update', order),
}
