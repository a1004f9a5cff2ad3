import type { Member } from './member'
import type { World } from './world'

/** What a phone shows outside the app; a tap on it hands the payload to the app. */
export interface Push {
  title: string
  content: string
  payload: object
}

export interface Phone {
  /** Each tab of the browser that pretends this phone. */
  screens: Set<(push: Push) => void>
  /** Came while the phone was off. */
  waiting: Push[]
}

export function phoneOf({ phones }: World, cid: string): Phone {
  const phone = phones.get(cid) ?? { screens: new Set(), waiting: [] }
  phones.set(cid, phone)
  return phone
}

/** Reaches a member outside the app, on the phone that last signed in. */
export function pushTo(world: World, { push: device }: Member, push: Push): void {
  if (!device) return
  const { screens, waiting } = phoneOf(world, device.cid)
  if (screens.size) for (const show of screens) show(push)
  else waiting.push(push)
}

/** A phone gets the pushes of the member who uses it, and of nobody who did before. */
export function registerPhone(world: World, member: Member, cid: string, system: string): void {
  for (const other of world.members.where(({ push }) => push?.cid === cid)) other.push = undefined
  member.push = { cid, system }
}
