import { shallowReactive } from 'vue'
import { emit } from '@/shell/events'
import type { ImUser } from './protocol'

declare module '@/shell/events' {
  interface AppEvents {
    /** The chat's member is out: all that was loaded for them has to go. */
    'chat.forget': undefined
  }
}

const stateOfNobody = () => ({
  currentUser: {} as Partial<ImUser>,
  isConnected: false,
  unreadCount: 0,
  currentConversationId: '',
})

export const state = shallowReactive(stateOfNobody())

let generation = 0

/** Answers whether the chat's member is still the same as now. */
export function noteMember(): () => boolean {
  const noted = generation
  return () => noted === generation
}

export function forgetMember(): void {
  generation++
  Object.assign(state, stateOfNobody())
  emit('chat.forget')
}
