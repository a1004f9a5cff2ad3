import { ref } from 'vue'
import { toText } from '@/services/values/fields'
import { isScrolledByHand } from '@/shell/pages/handScroll'
import { onHide, onPageScroll, onUnload } from '@/shell/pages/page'

/** Which of a page's videos plays. It stops when the member scrolls on or leaves the page. */
export function useActiveVideo() {
  const activeVideoId = ref('')

  function playVideo(id: unknown): void {
    activeVideoId.value = toText(id)
  }

  function stopVideo(): void {
    activeVideoId.value = ''
  }

  /** For lists that scroll by themselves. A video that fills the screen goes on when the phone is turned. */
  function followScroll(): void {
    if (isScrolledByHand()) stopVideo()
  }

  onPageScroll(followScroll)
  onHide(stopVideo)
  onUnload(stopVideo)
  return { activeVideoId, playVideo, stopVideo, followScroll }
}
