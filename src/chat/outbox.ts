import { on } from '@/shell/events'
import { randomUuid } from '@/shell/uuid'
import { call } from './calls'
import { growingPauses } from './comeback'
import { find, noteSent } from './conversations'
import { signedOut } from './identity'
import { isReadable } from './messageTypes'
import type { MessageRecord, NewMessage } from './protocol'
import { noteMember } from './state'
import { ChatCloudError, type ImMessage } from './types'
import { noteUnderWay } from './underWay'
import { keepUnsent } from './unsent'

type Outgoing = ImMessage & { chat_source?: unknown }
type Arrival = Pick<MessageRecord, '_id' | 'create_time'>

/** How long a message is sent again and again before it has failed. */
const patience = 60_000

/** What the next message of a conversation waits for. */
const tails = new Map<string, Promise<unknown>>()
/** Messages on their way, by their client id. */
const awaited = new Map<string, (arrival: Arrival) => void>()

on('chat.forget', () => {
  tails.clear()
  awaited.clear()
})

export function send(message: Outgoing): Promise<Arrival> {
  message.client_id ??= randomUuid()
  const { conversation_id } = message
  const isSame = noteMember()
  const deadline = Date.now() + patience
  const sending = (tails.get(conversation_id) ?? Promise.resolve()).then(() => {
    // Else it would go out in the name of whoever is signed in now.
    if (!isSame()) throw signedOut()
    return deliver(message, () => isSame() && Date.now() < deadline)
  })
  const tail = sending
    .catch(() => {})
    .then(() => {
      if (tails.get(conversation_id) === tail) tails.delete(conversation_id)
    })
  tails.set(conversation_id, tail)
  return noteUnderWay(sending)
}

export function keep(message: ImMessage): void {
  if (find(message.conversation_id)?.msg.find(message.client_id!)) keepUnsent(message)
}

/** The live connection can tell that a message has arrived while its answer is late or lost. */
export function noteArrival({ client_id, _id, create_time }: MessageRecord): void {
  awaited.get(client_id)?.({ _id, create_time })
}

async function deliver(message: Outgoing, isWanted: () => boolean): Promise<Arrival> {
  const id = message.client_id!
  const list = find(message.conversation_id)?.msg
  const record = recordOf(message)
  const listed = list?.find(id)
  // An earlier attempt has arrived late.
  if (listed?._id) return listed as Arrival
  keep(message)
  const arrival = await new Promise<Arrival>((resolve, reject) => {
    awaited.set(id, resolve)
    const isOpen = () => awaited.get(id) === resolve
    ask(record, () => isOpen() && isWanted()).then(resolve, reject)
  }).finally(() => awaited.delete(id))
  list?.receive({ ...record, from_uid: message.from_uid, ...arrival })
  noteSent(message, arrival.create_time)
  return arrival
}

async function ask(record: NewMessage, isWanted: () => boolean): Promise<Arrival> {
  const pauses = growingPauses()
  for (;;) {
    try {
      return await call('sendMessage', record)
    } catch (error) {
      const isOver = () => error instanceof ChatCloudError || !isWanted()
      if (!isOver()) await pauses.wait()
      if (isOver()) throw error
    }
  }
}

function recordOf(message: Outgoing): NewMessage {
  const { conversation_id, group_id, to_uid, type, body, about_msg_id, appId } = message
  const { client_id, client_create_time, isRetries, chat_source } = message
  return {
    client_id: client_id!,
    conversation_id,
    group_id,
    to_uid,
    type,
    body,
    about_msg_id,
    appId,
    client_create_time,
    isRetries,
    chat_source,
    isSilent: !isReadable(message),
  }
}
