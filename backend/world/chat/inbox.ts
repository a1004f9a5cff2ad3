import type { ImUserId, LiveAnswer, LiveEvent } from '@/chat/protocol'
import type { World } from '../world'
import { heldIn } from './cloud'
import { holderOf } from './tokens'

type NumberedEvent = Extract<LiveAnswer, { number: number }>

/** The events of one member, for every phone of theirs. */
export interface Inbox {
  last: number
  /** The newest ones; who has missed more reads everything again. */
  events: NumberedEvent[]
  phones: Set<Phone>
}

/** A phone that is connected now. */
export interface Phone {
  token: string
  hear(answer: LiveAnswer): void
  hangUp(): void
}

const keptEvents = 1000

/** Made when the member first signs in: before, there is nobody to hear. */
export const inboxOf = ({ chat }: World, user: ImUserId): Inbox =>
  heldIn(chat.inboxes, user, () => ({ last: 0, events: [], phones: new Set() }))

export function tell(world: World, user: ImUserId, event: LiveEvent): void {
  const inbox = world.chat.inboxes.get(user)
  if (!inbox) return
  const numbered = { number: ++inbox.last, event }
  inbox.events.push(numbered)
  if (inbox.events.length > keptEvents) inbox.events.shift()
  for (const phone of inbox.phones) {
    if (holderOf(world, phone.token)) phone.hear(numbered)
    else dismiss(inbox, phone)
  }
}

/** Tells a phone all that it has missed, and from now on what happens. */
export function connectPhone(inbox: Inbox, phone: Phone, after: number): void {
  const { last, events, phones } = inbox
  const missed = last - after
  const isKept = missed >= 0 && missed <= events.length
  if (isKept) for (const event of events.slice(events.length - missed)) phone.hear(event)
  phone.hear(isKept ? { ready: last } : { restart: last })
  phones.add(phone)
}

export function endToken({ chat }: World, token: string): void {
  const user = chat.tokens.get(token)?.user
  const inbox = user && chat.inboxes.get(user)
  chat.tokens.delete(token)
  if (inbox) for (const phone of inbox.phones) if (phone.token === token) dismiss(inbox, phone)
}

function dismiss({ phones }: Inbox, phone: Phone): void {
  phones.delete(phone)
  phone.hear({ expired: true })
}
