import { feedback } from '@/services/feedback/feedback'
import { navigation } from '@/services/navigation'
import { userApi } from '@/services/profile/userApi'
import { topPage } from '@/shell/pages/stack'

export const openPublishForm = () => navigation.push('/pagesHome/index/addDynamic')

/** Opens the form for a new post, unless the member's profile lacks something that posts show. */
export async function publishPost(askForProfile: () => unknown): Promise<void> {
  const page = topPage()
  try {
    const { data } = await feedback.withLoading('加载中', () => userApi.checkProfile())
    if (topPage() === page) await (data?.need_type_in_info ? askForProfile() : openPublishForm())
  } catch (error) {
    feedback.failure(error, '操作失败')
  }
}
