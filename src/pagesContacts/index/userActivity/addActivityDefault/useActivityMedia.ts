import { useVideoChoice } from '@/components/form/useVideoChoice'
import { feedback } from '@/services/feedback/feedback'
import { chooseImages, normalizeVideoValue } from '@/services/mediaPicker'
import { showActionSheet } from '@/shell/actionSheet'
import type { Activity } from './activityForm'

const mostPictures = 9

/** Chooses an activity's cover, and its pictures or its video. */
export function useActivityMedia(activity: Activity) {
  const { isReading, choose, drop } = useVideoChoice(
    (video) => (activity.video = normalizeVideoValue(video)),
  )

  function chooseCover(): Promise<unknown> {
    return chooseImages({
      count: 1,
      success: ({ tempFilePaths: [path = ''] }) => (activity.coverPreview = path),
    })
  }

  async function addPictures(): Promise<void> {
    if (activity.video) return feedback.toast('已选择视频，不能再添加图片')
    await chooseImages({
      count: mostPictures - activity.imagePreviews.length,
      success({ tempFilePaths }) {
        drop()
        activity.imagePreviews = [...activity.imagePreviews, ...tempFilePaths].slice(0, mostPictures)
      },
    })
  }

  async function addVideo(): Promise<void> {
    if (activity.imagePreviews.length) feedback.toast('已选择图片，不能再添加视频')
    else await choose()
  }

  async function chooseMoment(): Promise<void> {
    const choice = await showActionSheet({ items: ['添加图片', '添加视频'] }).catch(() => undefined)
    if (choice === 0) await addPictures()
    if (choice === 1) await addVideo()
  }

  function clearVideo(): void {
    drop()
    activity.video = null
  }

  return { isReading, chooseCover, chooseMoment, clearVideo }
}
