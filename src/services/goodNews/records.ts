import type { Id } from '@/services/values/fields'

/** The first and the second of two who work together now. */
export type Party = 'pa' | 'pb'

type PartyFields = {
  [field in `${Party}_name` | `${Party}_company_name`]: string
} & {
  /** 0 for somebody whose name was typed. */
  [field in `${Party}_user_id`]: Id
}

export type GoodNewsRecord = PartyFields & {
  /** What they work on. */
  desc: string
}

/** A member who was chosen as a party. */
export interface PickedParty {
  data: { name: string; id: Id; company_name: string; job_name: string }
}

export const partyPicked = {
  pa: 'good news choose user PA',
  pb: 'good news choose user PB',
} as const

declare module '@/shell/events' {
  interface AppEvents {
    'good news choose user PA': PickedParty
    'good news choose user PB': PickedParty
  }
}
