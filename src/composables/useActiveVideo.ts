import { ref } from 'vue'
import { toText } from '@/services/values/fields'
import { onHide, onPageScroll, onUnload } from '@/shell/pages/page'

/** Which of a page's videos plays. It stops when the page scrolls or is left. */
export function useActiveVideo() {
  const activeVideoId = ref('')

  function playVideo(id: unknown): void {
    activeVideoId.value = toText(id)
  }

  function stopVideo(): void {
    activeVideoId.value = ''
  }

  onPageScroll(stopVideo)
  onHide(stopVideo)
  onUnload(stopVideo)
  return { activeVideoId, playVideo, stopVideo }
}
