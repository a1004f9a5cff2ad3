import { feedback } from '@/services/feedback/feedback'
import { memberServices } from '@/services/memberServices'

/** Opens the chat with a member; the page takes no taps meanwhile. Answers null when it did not open, and says why. */
export const openChat: typeof memberServices.imService.openDirectChat = (...peer) =>
  feedback.withLoading('加载中', () => memberServices.imService.openDirectChat(...peer))
