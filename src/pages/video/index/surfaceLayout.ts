import type { VideoSurfaceLayout } from '@/services/feed/videoSurface'
import type { ViewportInfo } from '@/services/viewport'

type Screen = Pick<Partial<ViewportInfo>, 'windowWidth' | 'windowHeight' | 'statusBarHeight' | 'safeAreaInsets'>

const usual = { width: 375, height: 667 }
const header = 80
const footer = 75

/** Where everything stands on a screen: the picture between the tabs and the line that tells how far it is. */
export function surfaceLayout({
  windowWidth,
  windowHeight,
  statusBarHeight = 0,
  safeAreaInsets,
}: Screen): VideoSurfaceLayout {
  const width = windowWidth || usual.width
  const height = Math.max(240, windowHeight || usual.height)
  const safeBottom = safeAreaInsets?.bottom ?? 0
  const footerTop = height - safeBottom - footer
  const top = Math.min(statusBarHeight + header, footerTop - 1)
  return { width, height, statusBarHeight, safeBottom, top, footerTop, mediaHeight: footerTop - top }
}
