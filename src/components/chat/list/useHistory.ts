import { ref } from 'vue'
import type { ImMessage, MessageList } from '@/chat'
import { feedback } from '@/services/feedback/feedback'

/** Pages that are read to find one message. */
const searchedPages = 30

/** Loads the older messages of a conversation, as far as somebody wants to read them. */
export function useHistory(messages: () => MessageList) {
  const hasFailed = ref(false)
  let isLoading = false

  async function load(): Promise<void> {
    if (isLoading) return
    isLoading = true
    hasFailed.value = false
    await messages()
      .loadOlder()
      .catch(() => (hasFailed.value = true))
    isLoading = false
  }

  /** A failed page waits until the member asks for it again. */
  function loadNext(): void {
    if (messages().hasOlder && !hasFailed.value) void load()
  }

  async function find(id: string): Promise<ImMessage | undefined> {
    const list = messages()
    if (list.find(id) || !list.hasOlder) return list.find(id)
    return feedback.withLoading('正在查找消息', async () => {
      for (let page = 0; page < searchedPages && list.hasOlder && !list.find(id); page++) {
        await list.loadOlder()
      }
      return list.find(id)
    })
  }

  return { hasFailed, load, loadNext, find }
}
