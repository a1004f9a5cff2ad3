import { onBeforeUnmount, ref, type Ref } from 'vue'
import { feedback } from '@/services/feedback/feedback'
import { pickVideo, type PickedVideo } from '@/services/mediaPicker'
import { handlePermissionFailure } from '@/services/permissions/failures'
import { newestOnly } from '@/services/sessionGeneration'

/** One video at a time is being chosen; reading its cover takes a moment. */
export function useVideoChoice(take: (video: PickedVideo) => void): {
  isChoosing: Ref<boolean>
  choose: () => Promise<void>
  /** What is being chosen isn't wanted any more. */
  drop: () => void
} {
  const isChoosing = ref(false)
  const beginChoice = newestOnly()

  async function choose(): Promise<void> {
    if (isChoosing.value) return
    const isWanted = beginChoice()
    isChoosing.value = true
    try {
      const video = await pickVideo()
      if (video && isWanted()) take(video)
    } catch (error) {
      if (isWanted()) reportPickFailure(error, '选择视频失败，请重试')
    } finally {
      if (isWanted()) isChoosing.value = false
    }
  }

  function drop(): void {
    beginChoice()
    isChoosing.value = false
  }

  onBeforeUnmount(drop)
  return { isChoosing, choose, drop }
}

/** Refusals are explained, anything else is told. */
export function reportPickFailure(error: unknown, fallback: string): void {
  if (!handlePermissionFailure(error)) feedback.failure(error, fallback)
}
