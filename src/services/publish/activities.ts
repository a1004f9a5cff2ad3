import { activityApi } from '@/services/activities/api'
import type { ApiResult } from '@/services/request/client'
import { deepCopy } from '@/services/values/deepCopy'
import type { Id } from '@/services/values/fields'
import type { AppStore } from '@/store'
import { uploadPostMedia, type PostMedia } from './postMedia'
import { runAnnouncedTask } from './task'

export interface ActivityPublication extends Partial<Pick<PostMedia, 'images' | 'videoInfo' | 'cover'>> {
  form: Record<string, unknown>
  /** Empty for a new activity. */
  activityId?: Id
  /** The form's own state for a retry; made from the other fields when left out. */
  draft?: unknown
  /** Where that is stored. */
  place?: string
  background?: boolean
}

export function publishActivity(store: AppStore, given: ActivityPublication): Promise<ApiResult> {
  const { form, images = [], videoInfo: video, cover = '', activityId = '' } = deepCopy(given)
  const ownDraft = { id: activityId, form, coverPreview: cover, imagePreviews: images, video }
  const { draft = ownDraft, place, background = true } = given
  const preview = cover || video?.coverPreview || images[0] || ''
  const task = { type: 'activity', place, draft, preview, background } as const
  return runAnnouncedTask(store, task, activityId ? '活动修改完成' : '活动发布完成', async (run) => {
    const dir = 'files/client/tribal/'
    const make = async () => ({ ...form, ...(await uploadPostMedia(run, { images, videoInfo: video, cover, dir })) })
    if (!activityId) return run.sendNew(make, activityApi.create)
    const activity = await make()
    run.begin('publishing')
    return activityApi.update(activityId, activity)
  })
}
