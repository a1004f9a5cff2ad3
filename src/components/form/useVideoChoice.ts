import { onBeforeUnmount, ref, type Ref } from 'vue'
import { feedback } from '@/services/feedback/feedback'
import { pickVideo, type PickedVideo } from '@/services/mediaPicker'
import { newestOnly } from '@/services/newestOnly'
import { handlePermissionFailure } from '@/services/permissions/failures'

/** One video at a time. */
export function useVideoChoice(take: (video: PickedVideo) => void): {
  /** The chosen video is being read, which takes a moment. */
  isReading: Ref<boolean>
  choose: () => Promise<void>
  /** What is being chosen isn't wanted any more. */
  drop: () => void
} {
  const isReading = ref(false)
  const beginChoice = newestOnly()

  async function choose(): Promise<void> {
    if (isReading.value) return
    const isWanted = beginChoice()
    try {
      const video = await pickVideo({ onChosen: () => isWanted() && (isReading.value = true) })
      if (video && isWanted()) take(video)
    } catch (error) {
      if (isWanted()) reportPickFailure(error, '选择视频失败，请重试')
    } finally {
      if (isWanted()) isReading.value = false
    }
  }

  function drop(): void {
    beginChoice()
    isReading.value = false
  }

  onBeforeUnmount(drop)
  return { isReading, choose, drop }
}

/** Refusals are explained, anything else is told. */
export function reportPickFailure(error: unknown, fallback: string): void {
  if (!handlePermissionFailure(error)) feedback.failure(error, fallback)
}
