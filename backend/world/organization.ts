import type { Member } from './member'
import type { World } from './world'

/** A local branch of the platform or a chamber of commerce, in whose name its members may post. */
export interface Organization {
  id: number
  kind: 'branch' | 'commerce'
  title: string
  desc: string
  background_icon: string
  president: { id: number; job: string }[]
  /** How many members it has. */
  number: number
  city: string
  area: string
  address: string
  latitude: number
  longitude: number
}

/** Everybody belongs to the branches and chambers of the city they work in. */
export function organizationsOf(world: World, { company }: Member): Organization[] {
  return world.organizations.where(({ city }) => city === company.city)
}
