import type { RecommendedContact } from '@/services/ai/replies'
import { feedback } from '@/services/feedback/feedback'
import { handleUnauthorized } from '@/services/lostSession'
import { myCardPath, navigation } from '@/services/navigation'
import { knowsCertification } from '@/services/profile/certification'
import { topPage } from '@/shell/pages/stack'
import { store } from '@/store'

/** Opens the business card of somebody whom the bot recommends; it is for certified members. */
export async function openPerson({ userId }: RecommendedContact): Promise<void> {
  if (!store.getters['session/authenticated']) return handleUnauthorized()
  const page = topPage()
  if (!(await knowsCertification()) || topPage() !== page) return
  if (!store.getters['certification/approved']) return feedback.toast('完成身份认证后可查看名片')
  if (!userId) return feedback.toast('该用户暂未提供名片')
  await navigation.push(myCardPath, { id: userId })
}
