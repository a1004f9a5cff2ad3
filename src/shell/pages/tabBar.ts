import { computed, shallowReactive, shallowRef } from 'vue'
import { keyboardState } from '../keyboard'

const isHidden = shallowRef(false)

/** While the bar is away, tab pages reach down to the edge of the screen, or to the keyboard. */
export const isTabBarHidden = computed(() => isHidden.value || keyboardState().height > 0)

export function hideTabBar(): void {
  isHidden.value = true
}

export function showTabBar(): void {
  isHidden.value = false
}

/** Short texts on the tabs' icons, by the tab's place. */
export const tabBadges = shallowReactive(new Map<number, string>())

/** An empty text takes the badge away. */
export function setTabBadge(index: number, text: string): void {
  if (text) tabBadges.set(index, text)
  else tabBadges.delete(index)
}
