import { activityApi } from '@/services/activities/api'
import type { ApiResult } from '@/services/request/client'
import { persist } from '@/services/upload/persist'
import { deepCopy } from '@/services/values/deepCopy'
import type { Id } from '@/services/values/fields'
import type { AppStore } from '@/store'
import { uploadPostMedia, type PostMedia } from './postMedia'
import { runAnnouncedTask } from './task'

interface WrittenActivity extends Partial<Pick<PostMedia, 'images' | 'videoInfo' | 'cover'>> {
  form: Record<string, unknown>
}

export interface ActivityPublication extends WrittenActivity {
  /** Empty for a new activity. */
  activityId?: Id
  /** Answers what is to be sent of an edited one: another phone may have changed it since. */
  onNewest?: () => Promise<WrittenActivity>
  /** The form's own state for a retry; made from the other fields when left out. */
  draft?: unknown
  /** Where that is stored. */
  place?: string
  background?: boolean
}

export function publishActivity(store: AppStore, given: ActivityPublication): Promise<ApiResult> {
  const written = deepCopy(given)
  const { form, images = [], videoInfo: video, cover = '', activityId = '' } = written
  const ownDraft = { id: activityId, form, coverPreview: cover, imagePreviews: images, video }
  const { draft = ownDraft, place, onNewest, background = true } = given
  const preview = cover || video?.coverPreview || images[0] || ''
  const task = { type: 'activity', place, draft, preview, background } as const
  return runAnnouncedTask(store, task, activityId ? '活动修改完成' : '活动发布完成', async (run) => {
    const dir = 'files/client/tribal/'
    const make = async ({ form, images = [], videoInfo, cover }: WrittenActivity) => ({
      ...form,
      ...(await uploadPostMedia(run, { images, videoInfo, cover, dir })),
    })
    if (!activityId) return run.sendNew(() => make(written), activityApi.create)
    const activity = await make(onNewest ? await persist(onNewest, run.signal) : written)
    return run.send(() => activityApi.update(activityId, activity))
  })
}
