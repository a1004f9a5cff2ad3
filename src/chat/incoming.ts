/*
 * Passes a live message on in a fixed order: others' messages are announced, then the conversation
 * takes the message unless it is silent, then `chat.incoming` follows. The member's own messages
 * go to `noteArrival` instead of being announced.
 */
import { emit, on } from '@/shell/events'
import { putConversation } from './conversations'
import { noteArrival } from './outbox'
import { state } from './state'
import { messageStates, type ImMessage } from './types'

declare module '@/shell/events' {
  interface AppEvents {
    'chat.beforeIncoming': ImMessage
    'chat.incoming': ImMessage
  }
}

on('chat.live.message', ({ message: record, isSilent, conversation }) => {
  const isOwn = record.from_uid === state.currentUser._id
  const message = { ...record, state: messageStates.sent }
  if (!isOwn) emit('chat.beforeIncoming', message)
  if (!isSilent) putConversation(conversation).msg.receive(record)
  if (isOwn) noteArrival(record)
  else emit('chat.incoming', message)
})
