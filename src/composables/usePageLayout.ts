import { onScopeDispose, ref } from 'vue'
import { computeRpxRatio, getViewportInfo, type ViewportInfo } from '@/services/viewport'
import { on } from '@/shell/events'
import { onShow } from '@/shell/pages/page'
import { store } from '@/store'

const pageUnits = 750

/**
 * The page's width and its design units in pixels, for what style sheets can't measure. The scope names
 * the page; the gap, in design units, is what `contentWidthStyle` leaves free.
 */
export function usePageLayout(_scope = 'page', gap = 0) {
  const pageWidth = ref(currentViewport().windowWidth || 375)

  function follow({ windowWidth }: Partial<ViewportInfo>): void {
    pageWidth.value = Number(windowWidth) || pageWidth.value
  }

  onScopeDispose(on('app.viewport.resize', follow))
  onShow(() => follow(currentViewport()))

  const rpxToPx = (units: number): number =>
    units === pageUnits ? pageWidth.value : computeRpxRatio(pageWidth.value) * units
  const widthStyle = () => ({ width: `${pageWidth.value}px` })

  return {
    pageWidth,
    pageStyle: widthStyle,
    fillWindowStyle: widthStyle,
    contentWidthStyle: (free = gap) => ({
      width: `${Math.max(pageWidth.value - rpxToPx(free), 0)}px`,
    }),
    rpxToPx,
    fixedLayoutPx: rpxToPx,
  }
}

function currentViewport(): Partial<ViewportInfo> {
  const { viewportInfo } = store.state.app
  return viewportInfo.windowWidth ? viewportInfo : getViewportInfo()
}
