import { reactive } from 'vue'
import { publisherName, type ActivityRecord } from '@/services/activities/records'
import { contentApi } from '@/services/feed/contentApi'
import { newestOnly } from '@/services/newestOnly'
import { circleUserApi } from '@/services/people/api'
import { firstPresent, type Id } from '@/services/values/fields'

/** Who publishes an activity. Its own record doesn't always tell. */
export function usePublisherName(id: Id) {
  const publisher = reactive({ name: '', isLoading: false, hasFailed: false })
  const begin = newestOnly()

  async function loadPublisher(record: ActivityRecord): Promise<void> {
    const isNewest = begin()
    Object.assign(publisher, { isLoading: true, hasFailed: false })
    const name = publisherName(record) || (await readName(id, record).catch(() => ''))
    if (isNewest()) Object.assign(publisher, { name, isLoading: false, hasFailed: !name })
  }

  return { publisher, loadPublisher }
}

async function readName(id: Id, record: ActivityRecord): Promise<string> {
  const answer = await contentApi.detail(id).catch(() => undefined)
  const content: ActivityRecord = answer?.data ?? {}
  return publisherName(content) || publisherName({ user: await readAccount(content, record) })
}

async function readAccount(content: ActivityRecord, record: ActivityRecord) {
  const user_id = firstPresent(content.user_id, content.user?.id, record.user_id, record.user?.id)
  const operation_user_id = firstPresent(
    content.operation_user_id,
    content.operate_user?.id,
    record.operation_user_id,
    record.operate_user?.id,
  )
  if (user_id) return (await circleUserApi.userDetail({ user_id })).data
  if (operation_user_id) return (await circleUserApi.operateDetail({ operation_user_id })).data
  return undefined
}
