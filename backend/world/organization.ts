import type { Member } from './member'
import type { World } from './world'

/** A local branch of the platform or a chamber of commerce, in whose name its members may post. */
export interface Organization {
  id: number
  kind: 'branch' | 'commerce'
  title: string
  background_icon: string
  president: { job: string }[]
  city: string
  area: string
  address: string
}

/** Everybody belongs to the branches and chambers of the city they work in. */
export function organizationsOf(world: World, { company }: Member): Organization[] {
  return world.organizations.where(({ city }) => city === company.city)
}
