import { emit } from '@/shell/events'
import type { LiveAnswer, LiveEvent } from './protocol'
import { noteMember } from './state'

type EventOf<N extends LiveEvent['name']> = Extract<LiveEvent, { name: N }>

declare module '@/shell/events' {
  interface AppEvents {
    'chat.live.message': EventOf<'message'>
    'chat.live.conversation': EventOf<'conversation'>
    'chat.live.notification': EventOf<'notification'>
    'chat.live.friend': EventOf<'friend'>
    /** Events were missed for good. Listeners read again what they have loaded, and add that task. */
    'chat.restart': Promise<unknown>[]
  }
}

let last = 0

/** The newest event that this phone knows. */
export const lastEvent = () => last

export function goOnFrom(event: number): void {
  last = event
}

/** Goes on from this event once more when something could not be read again. */
export async function restartFrom(event: number): Promise<void> {
  const isSame = noteMember()
  const missed = last
  const tasks: Promise<unknown>[] = []
  last = event
  emit('chat.restart', tasks)
  try {
    await Promise.all(tasks)
  } catch (error) {
    if (isSame()) last = missed
    throw error
  }
}

/** Hands each event on once, in order. Answers false after a gap, which a new connection fills. */
export function takeEvent({ number, event }: Extract<LiveAnswer, { number: number }>): boolean {
  if (number <= last) return true
  if (number > last + 1) return false
  last = number
  tell(event)
  return true
}

function tell(event: LiveEvent): void {
  const name = `chat.live.${event.name}` as const
  // The name says which event it is, which types can't follow.
  emit(name, event as never)
}
