import { effectScope, watch } from 'vue'
import { topPage } from './stack'

/** For what lies over all pages: while it is open, a back press closes it and keeps the page below. */
export function closeOnBackPress(isOpen: () => boolean, close: () => void): void {
  watch(isOpen, (open, _, onCleanup) => {
    if (!open) return
    const scope = effectScope(true)
    scope.run(() =>
      topPage()?.on('backPress', (source) => {
        if (source === 'member') close()
        return source === 'member'
      }),
    )
    onCleanup(() => scope.stop())
  })
}
