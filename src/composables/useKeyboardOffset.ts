import {
  computed,
  getCurrentInstance,
  nextTick,
  onScopeDispose,
  shallowRef,
  toValue,
  watch,
  type MaybeRefOrGetter,
} from 'vue'
import { keyboardLift, type KeyboardPlace } from '@/services/keyboardLift'
import { getViewportInfo } from '@/services/viewport'
import { spaceBelow } from '@/shell/elementSize'
import { keyboardState, onKeyboardChange } from '@/shell/keyboard'

interface KeyboardOffsetOptions {
  /** The page itself shrinks for the keyboard. */
  nativeResize?: MaybeRefOrGetter<boolean>
  /** The layer in the component at whose lower edge the bar stands; the window when left out. */
  viewportSelector?: string
  /** The bar. With it, the console tells where each change has brought it. */
  diagnosticSelector?: string
}

const nowhere: KeyboardPlace = { keyboardHeight: 0, windowHeight: 0, restingHeight: 0 }

/**
 * Keeps a bar at the lower edge just above the keyboard, with a margin of `keyboardOffset` pixels below it, as long
 * as the bar is visible.
 */
export function useKeyboardOffset(
  visible: MaybeRefOrGetter<boolean>,
  { nativeResize = false, viewportSelector = '', diagnosticSelector = '' }: KeyboardOffsetOptions = {},
) {
  const component = getCurrentInstance()
  const place = shallowRef(nowhere)
  const keyboardOffset = computed(() => (toValue(nativeResize) ? 0 : keyboardLift(place.value)))
  const keyboardVisible = computed(() => place.value.keyboardHeight > 0)
  const viewportHeight = computed(() => place.value.windowHeight)
  let lastReport = ''

  const spaceUnder = (selector: string) =>
    selector ? spaceBelow(component?.proxy?.$el, selector) : undefined

  /** The keyboard may be open already, for another field. */
  function begin(): void {
    lastReport = ''
    const { height } = keyboardState()
    const { windowHeight } = getViewportInfo()
    place.value = toValue(visible)
      ? { keyboardHeight: height, windowHeight, restingHeight: windowHeight + height }
      : nowhere
    if (toValue(visible)) report({ source: 'open' })
  }

  function follow(keyboardHeight: number): void {
    if (!toValue(visible)) return
    const { windowHeight } = getViewportInfo()
    const restingHeight = keyboardHeight ? place.value.restingHeight : windowHeight
    place.value = { keyboardHeight, windowHeight, restingHeight, spaceBelow: spaceUnder(viewportSelector) }
    void nextTick(reportPlace)
  }

  function reportPlace(): void {
    const barSpace = spaceUnder(diagnosticSelector)
    const covered = keyboardLift({ ...place.value, spaceBelow: 0 })
    report({
      ...(place.value.spaceBelow === undefined
        ? { source: 'height-fallback', reason: 'mask-not-found' }
        : { source: 'native-geometry' }),
      ...place.value,
      offset: keyboardOffset.value,
      gap: barSpace === undefined || !keyboardVisible.value ? null : barSpace - covered,
    })
  }

  function report(fields: object): void {
    const text = JSON.stringify({ revision: 'native-bottom-reserve-v1', ...fields })
    if (!diagnosticSelector || text === lastReport) return
    lastReport = text
    console.info('[comment-keyboard]', text)
  }

  watch(() => toValue(visible), begin, { immediate: true, flush: 'sync' })
  onScopeDispose(onKeyboardChange(({ height }) => follow(height)))

  return {
    keyboardOffset,
    keyboardVisible,
    viewportHeight,
    onKeyboardHeightChange: ({ height }: { height: number }) => follow(height),
    /** To be called when the page around the bar has changed. */
    refreshViewport: () => follow(place.value.keyboardHeight),
  }
}
