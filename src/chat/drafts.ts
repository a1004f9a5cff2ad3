import { shallowRef } from 'vue'
import { readValue, removeValue, writeValue } from '@/shell/storage'
import { state } from './state'
import type { ChatInputContent } from './types'

/** What waits in a conversation's input. It is written at once, so that no end of the app can take it. */
export function draftIn(conversationId: string) {
  const key = `im:draft:${state.currentUser._id}:${conversationId}`
  const content = shallowRef(stored(key))
  return {
    get: () => content.value,
    set(value: ChatInputContent) {
      content.value = value
      try {
        if (value) writeValue(key, value)
        else removeValue(key)
      } catch {
        // A full phone still has it for this run.
      }
    },
  }
}

function stored(key: string): ChatInputContent {
  try {
    return (readValue(key) as ChatInputContent | null | undefined) ?? ''
  } catch {
    return ''
  }
}
