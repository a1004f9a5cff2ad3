import { onScopeDispose, watch } from 'vue'
import { onBackPress, onReady, onShow, onUnload, usePage, type Page } from '@/shell/pages/page'

type Predicate = () => boolean

interface Guard {
  predicates: Set<Predicate>
  /** What a swipe did before the page was held. */
  swipeBack?: Page['swipeBack']
}

const guards = new WeakMap<Page, Guard>()

/** True while something on the page must not be left by a back press. */
export function isBackGuarded(page: Page): boolean {
  return [...(guards.get(page)?.predicates ?? [])].some((isHeld) => isHeld())
}

/** Keeps the member on the page while the predicate is true; the page itself can still lead on. */
export function useBackPressGuard(isHeld: Predicate): void {
  const page = usePage()
  const guard = guards.get(page) ?? { predicates: new Set() }
  guards.set(page, guard)
  guard.predicates.add(isHeld)

  function apply(): void {
    if (isBackGuarded(page)) {
      guard.swipeBack ??= page.swipeBack
      page.swipeBack = 'none'
    } else if (guard.swipeBack) {
      page.swipeBack = guard.swipeBack
      guard.swipeBack = undefined
    }
  }

  function drop(): void {
    guard.predicates.delete(isHeld)
    apply()
  }

  watch(isHeld, apply, { immediate: true, flush: 'sync' })
  onReady(apply)
  onShow(apply)
  onUnload(drop)
  onScopeDispose(drop)
  onBackPress((source) => source === 'member' && isBackGuarded(page))
}
