import type { ImUserId } from '@/chat'
import { feedback } from '@/services/feedback/feedback'
import { myCardPath, navigation } from '@/services/navigation'
import { topPage } from '@/shell/pages/stack'
import { externalUserIdOf } from './identity'

/** Opens the card of somebody in the chat. */
export async function openMemberCard(user: ImUserId): Promise<void> {
  const page = topPage()
  try {
    const id = await externalUserIdOf(user)
    if (topPage() === page) await navigation.push(myCardPath, { id })
  } catch (error) {
    feedback.failure(error, '名片打开失败，请重试')
  }
}
