import { onScopeDispose, shallowRef, watch, type ShallowRef } from 'vue'

interface ElementSize {
  width: number
  height: number
}

/** The size of an element in pixels, known before it is first painted. */
export function useElementSize(
  element: () => HTMLElement | null | undefined,
): Readonly<ShallowRef<ElementSize>> {
  const size = shallowRef<ElementSize>({ width: 0, height: 0 })
  const observer = new ResizeObserver(([entry]) => {
    const { width, height } = entry!.contentRect
    // A hidden page has no size, and looks as before when it is shown again.
    if (width && height) size.value = { width, height }
  })
  watch(element, (current, previous) => {
    if (previous) observer.unobserve(previous)
    if (current) observer.observe(current)
  })
  onScopeDispose(() => observer.disconnect())
  return size
}

/** How far above the window's lower edge the first match in an element ends; nothing without a match. */
export function spaceBelow(root: Element | undefined, selector: string): number | undefined {
  const match = root?.querySelector?.(selector)
  return match ? window.innerHeight - match.getBoundingClientRect().bottom : undefined
}
