import { circleApi } from '@/services/feed/circleApi'
import type { ApiResult } from '@/services/request/client'
import { deepCopy } from '@/services/values/deepCopy'
import type { AppStore } from '@/store'
import { uploadPostMedia, type PostMedia } from './postMedia'
import { runAnnouncedTask } from './task'

export interface PostPublication extends Pick<PostMedia, 'images' | 'videoInfo'> {
  form: Record<string, unknown>
  /** The form's own state for a retry; made from the other fields when left out. */
  draft?: unknown
  /** Where that is stored. */
  place?: string
  background?: boolean
}

export function publishPost(store: AppStore, post: PostPublication): Promise<ApiResult> {
  const { form, images, videoInfo } = deepCopy({ ...post, images: post.images ?? [] })
  const { draft = { ...form, images, videoUrl: videoInfo || '', isApply: false } } = post
  const preview = videoInfo?.coverPreview || videoInfo?.cover || images[0] || ''
  const { place, background = true } = post
  const task = { type: 'dynamic', place, draft, preview, background } as const
  return runAnnouncedTask(store, task, '发布完成', (run) =>
    run.sendNew(
      async () => withoutEmptyFields({ ...form, ...(await uploadPostMedia(run, { images, videoInfo })) }),
      circleApi.publish,
    ),
  )
}

/** The server takes an empty field for a value; only the tags are always expected. */
function withoutEmptyFields(post: Record<string, unknown>): Record<string, unknown> {
  const isEmpty = (value: unknown) =>
    value == null || value === '' || (Array.isArray(value) && !value.length)
  return Object.fromEntries(
    Object.entries(post).filter(([name, value]) => name === 'tag_ids' || !isEmpty(value)),
  )
}
