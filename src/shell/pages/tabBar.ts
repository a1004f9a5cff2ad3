import { readonly, shallowRef } from 'vue'

const isHidden = shallowRef(false)

/** While the bar is away, tab pages reach down to the edge of the screen. */
export const isTabBarHidden = readonly(isHidden)

export function hideTabBar(): void {
  isHidden.value = true
}

export function showTabBar(): void {
  isHidden.value = false
}
