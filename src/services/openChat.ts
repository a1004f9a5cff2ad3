import { feedback } from '@/services/feedback/feedback'
import { memberServices, type ChatOptions } from '@/services/memberServices'
import type { Fields, Id } from '@/services/values/fields'

/** Opens the chat with a member; the page takes no taps meanwhile. Answers null when it did not open. */
export const openChat = (peer: Fields<{ userId: Id }>, options?: ChatOptions, loading = '加载中'): Promise<Id | null> =>
  feedback.withLoading(loading, () => memberServices.imService.openDirectChat(peer, options))
