/*
 * Holds the messages of one conversation in display order and merges pages read from the cloud,
 * live records, and the member's own messages, sent now or left unsent by an earlier run. A map by
 * both ids gives a message one reactive object however it arrives, while a shallow ref carries the
 * ordered array. Starting reads the newest page and then what was missed; a noted gap is filled by
 * the next start.
 */
import { reactive, ref, shallowRef } from 'vue'
import { randomUuid } from '@/shell/uuid'
import { call } from './calls'
import { joined } from './joined'
import { isReadable } from './messageTypes'
import type { MessageRecord } from './protocol'
import { hasFailed, messageStates, type ImMessage, type MessageList } from './types'
import { forgetUnsent, keepUnsent, unsentIn } from './unsent'

const pageSize = 30
const missedPageSize = 100

export interface OwnMessageList extends MessageList {
  /** Takes what the cloud has, as often as it comes. */
  receive(record: MessageRecord): void
  /** What came since is no longer told. */
  noteGap(): void
}

export function messageListOf(conversationId: string): OwnMessageList {
  /** Replaced whole, so that nobody sees a change half done. */
  const loaded = shallowRef<readonly ImMessage[]>([])
  /** By both of its ids. */
  const known = new Map<string, ImMessage>()
  const hasOlder = ref(false)
  /** What an earlier run of the app could not send, until the messages around it are here. */
  let lost: readonly ImMessage[] = []
  let isStarted = false
  // Undefined while no gap is noted, else the time to read on from; 0 when no message from the
  // cloud was here yet.
  let missedSince: number | undefined

  function note(message: ImMessage): ImMessage {
    // A member's own message first has only its client id, so it is noted again once the cloud has
    // given it an `_id`.
    for (const id of [message.client_id, message._id]) if (id) known.set(id, message)
    return message
  }

  const find = (id: string): ImMessage | undefined => known.get(id)

  function add(message: ImMessage): ImMessage {
    message.client_id ??= randomUuid()
    const earlier = find(message.client_id)
    if (earlier) return earlier
    keepUnsent(message)
    // Callers go on with what is returned: changes to the plain object they passed in would not
    // reach the views.
    const stored = note(reactive(message))
    loaded.value = [...loaded.value, stored]
    return stored
  }

  function remove(message: ImMessage): void {
    const stored = find(message.client_id ?? message._id ?? '')
    if (!stored) return
    loaded.value = loaded.value.filter((other) => other !== stored)
    for (const id of [stored.client_id, stored._id]) if (id) known.delete(id)
    if (stored.client_id) forgetUnsent(stored.client_id)
  }

  /** The message as it stands here, with what the cloud says of it. */
  function take(record: MessageRecord): ImMessage {
    const message = find(record._id) ?? find(record.client_id)
    if (!message) return note(reactive({ ...record, state: messageStates.sent }))
    if (message._id === record._id) return message
    const { _id, client_id, create_time } = record
    Object.assign(message, { _id, create_time })
    // One that is being sent is the sender's to settle.
    if (hasFailed(message)) message.state = messageStates.sent
    forgetUnsent(client_id)
    return note(message)
  }

  function receive(record: MessageRecord): void {
    // Asked before `take`, which notes the record and would make each one look as if it had been
    // here.
    const isHere = known.has(record._id) || known.has(record.client_id)
    if (!isHere && !(isStarted && isReadable(record))) return
    const message = take(record)
    if (!isHere || !isInPlace(loaded.value, message)) putInPlace(message)
  }

  function putInPlace(message: ImMessage): void {
    const others = loaded.value.filter((other) => other !== message)
    others.splice(placeIn(others, message), 0, message)
    loaded.value = others
  }

  /** These come before all others here. */
  function putFirst(records: MessageRecord[]): void {
    hasOlder.value = records.length === pageSize
    const messages = records.filter(isReadable).map(take)
    const isAmong = new Set(messages)
    // Messages that came live during the read are the same objects, so they move into the page
    // instead of standing twice.
    loaded.value = [...messages, ...loaded.value.filter((message) => !isAmong.has(message))]
    // A full page from time 500 on leaves an unsent message of 400 waiting for older pages and
    // places one of 600 now; with nothing older left, 0 lets all of them in.
    const start = hasOlder.value ? records[0]!.create_time : 0
    const unknown = lost.filter(({ client_id }) => !find(client_id!))
    lost = unknown.filter(({ create_time }) => create_time! < start)
    for (const message of unknown) if (!lost.includes(message)) putInPlace(note(reactive(message)))
  }

  async function readNewest(): Promise<void> {
    // Set before the calls, so that `receive` keeps what arrives while they run.
    isStarted = true
    try {
      const [records, unsent] = await Promise.all([
        call('messages', { conversation_id: conversationId, limit: pageSize }),
        lostMessages(),
      ])
      lost = unsent
      putFirst(records)
      // Events were lost before there was anything here.
      if (missedSince === 0) missedSince = records.at(-1)?.create_time ?? 0
    } catch (error) {
      isStarted = false
      throw error
    }
  }

  /** Those that have not arrived, by the time at which they were written. */
  async function lostMessages(): Promise<ImMessage[]> {
    const unsent = unsentIn(conversationId).filter(({ client_id }) => !find(client_id!))
    if (!unsent.length) return []
    const client_ids = unsent.map(({ client_id }) => client_id!)
    const arrived = new Set((await call('arrivedMessages', { client_ids })).map(({ client_id }) => client_id))
    for (const id of arrived) forgetUnsent(id)
    // The time of writing stands in for the cloud's, so that they can be placed among the others.
    return unsent
      .filter(({ client_id }) => !arrived.has(client_id!))
      .map((message) => ({ ...message, state: messageStates.failed, create_time: message.client_create_time }))
  }

  async function readMissed(): Promise<void> {
    while (missedSince !== undefined) {
      const after: number = missedSince
      const records = await call('messagesSince', {
        conversation_id: conversationId,
        after,
        limit: missedPageSize,
      })
      records.forEach(receive)
      // A full page of 100 means another read from its last time; a page of 40 ends it. A failed
      // call leaves the old time, so the next start resumes there.
      missedSince = records.length === missedPageSize ? records.at(-1)!.create_time : undefined
    }
  }

  return {
    get loaded() {
      return loaded.value
    },
    get hasOlder() {
      return hasOlder.value
    },
    start: joined(async () => {
      if (!isStarted) await readNewest()
      await readMissed()
    }),
    loadOlder: joined(async () => {
      // Unsent messages are passed over, as their time is not the cloud's.
      const before = loaded.value.find(({ _id }) => _id)?.create_time
      putFirst(await call('messages', { conversation_id: conversationId, before, limit: pageSize }))
    }),
    add,
    find,
    remove,
    receive,
    noteGap() {
      // An earlier gap still unread is kept, since it reaches further back.
      if (isStarted) missedSince ??= loaded.value.findLast(({ _id }) => _id)?.create_time ?? 0
    },
  }
}

/**
 * Only neighbours with an `_id` count: between 10 and 30 a message of 20 stays, one of 40 moves.
 */
function isInPlace(messages: readonly ImMessage[], message: ImMessage): boolean {
  const index = messages.lastIndexOf(message)
  const before = messages.slice(0, index).findLast(({ _id }) => _id)
  const after = messages.slice(index + 1).find(({ _id }) => _id)
  return !isLater(before, message) && !isLater(message, after)
}

function isLater(one: ImMessage | undefined, other: ImMessage | undefined): boolean {
  return !!one && !!other && one.create_time! > other.create_time!
}

/** Behind all that the cloud has put before it; what is still being sent stays last. */
function placeIn(messages: readonly ImMessage[], message: ImMessage): number {
  const isBefore = ({ _id, create_time }: ImMessage) => _id && create_time! <= message.create_time!
  let place = messages.length
  while (place && !isBefore(messages[place - 1]!)) place--
  // With cloud times 10 and 20, then a failed message and one being sent, a message of 30 lands
  // between those two.
  while (messages[place] && !messages[place]!._id && hasFailed(messages[place]!)) place++
  return place
}
