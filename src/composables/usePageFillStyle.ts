import { shallowReactive, type CSSProperties } from 'vue'

/** Style that a page merges into its root's. Pages fill the view by themselves, so it adds nothing. */
export function usePageFillStyle(): CSSProperties {
  return shallowReactive<CSSProperties>({})
}
