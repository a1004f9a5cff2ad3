import type { ImUserId } from '@/chat'
import { feedback } from '@/services/feedback/feedback'
import { myCardPath, navigation } from '@/services/navigation'
import { externalUserIdOf } from './identity'

/** Opens the card of somebody in the chat. */
export async function openMemberCard(user: ImUserId): Promise<void> {
  try {
    await navigation.push(myCardPath, { id: await externalUserIdOf(user) })
  } catch (error) {
    feedback.failure(error, '名片打开失败，请重试')
  }
}
