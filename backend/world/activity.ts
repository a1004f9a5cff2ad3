import { timeText } from './time'
import type { World } from './world'

/** What an activity has besides the fields of a post. */
export interface Activity {
  begin_at: string
  end_at: string
  apply_end_at: string
  /** How many can take part. */
  number: string
  /** Yuan; "0.00" when it is free. */
  price: string
  /** 1 free, 2 everybody pays a share, 3 at the price. */
  data_type: 1 | 2 | 3
  /** 1 when points can pay for a part of it, at most so many yuan. */
  is_deductible: 0 | 1
  deductible_amount: number
  /** Whose it is: 1 the platform's, 2 a tribe's, 3 a member's. */
  type: 1 | 2 | 3
  /** What those who sign up can choose from, joined by commas. */
  group: string
  /** "1" for all members, "2" for certified ones. */
  apply_user_type: string
  /** 1 until the organiser takes it offline. */
  is_show: number
}

export const isOffline = ({ is_show }: Activity): boolean => is_show !== 1

export const isFree = ({ data_type }: Activity): boolean => data_type === 1

/** A date without a time lasts until the day is over. */
export const isPast = (world: World, time: string) =>
  time !== '' && time < timeText(world.now()).slice(0, time.length)

/** Whether its first day is still to come. */
export const isAhead = (world: World, { begin_at }: Activity): boolean =>
  begin_at.slice(0, 10) > timeText(world.now()).slice(0, 10)

export const isOver = (world: World, { end_at }: Activity): boolean => isPast(world, end_at)
