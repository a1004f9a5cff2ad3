import { onBeforeUnmount, onUnmounted } from 'vue'
import { usePage } from './page'
import { pageStack } from './stack'

/** What lies elsewhere is taken away at once. On a page that closes, it goes with the page, which may have to slide out yet. */
export function goWithPage(part: () => Element | null): void {
  const page = usePage()
  let left: Element | null = null
  let place: Element | null = null
  onBeforeUnmount(() => {
    if (pageStack.levels.includes(page) || pageStack.openTabs.includes(page)) return
    left = part()
    place = left?.parentElement ?? null
  })
  onUnmounted(() => {
    if (left && !left.isConnected) place?.append(left)
  })
}
