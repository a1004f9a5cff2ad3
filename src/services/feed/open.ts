import { navigation } from '@/services/navigation'
import { appMonitor } from '@/services/tracking/appMonitor'
import { firstPresent, type Fields, type Id } from '@/services/values/fields'

/** The pages behind what stands in the feed. */

const activityTypes = ['activities', 'tribe_activities']

type Content = Fields<{ id: Id; data_type: string; type: string }>

/** Opens the detail page that fits the content; without an id there is none. */
export async function openContentDetail(
  { id, data_type, type }: Content,
  defaultType = 'dynamic',
): Promise<void> {
  if (firstPresent(id) === undefined) return
  const kind = firstPresent(data_type, type) ?? defaultType
  if (kind === 'businesses') return navigation.push('/pagesContacts/index/demand/detail', { id })
  if (activityTypes.includes(kind)) return openActivityDetail({ id })
  return navigation.push('/pages/content/detail', { id, type: kind })
}

export async function openActivityDetail({ id }: Content): Promise<void> {
  await navigation.push('/pagesContacts/index/activity/activityDetail', { id })
}

/** Opens what others write about a topic, which is named with its marks: "#创业#". */
export async function openTopic(topic: string): Promise<void> {
  const name = topic.trim()
  if (!name) return
  void appMonitor.markAction('动态', 'contentCard.clickDynamicText', '动态-点击话题')
  await navigation.push('/pagesHome/index/topic', { topic: name })
}
