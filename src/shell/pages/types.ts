import type { Component } from 'vue'

/** What a page declares about itself before any of its code runs. */
export interface PageStyle {
  /** Title in the navigation bar; none when left out. */
  title?: string
  /** Colour of the navigation bar, where it isn't the page's common one. */
  barColor?: string
  /** The page draws its own navigation bar. */
  customBar?: boolean
  pullDownRefresh?: boolean
  /** The page itself does not scroll; its content scrolls inside. */
  noScroll?: boolean
  noBounce?: boolean
  /** CSS colour; "transparent" lets the page below show through. */
  background?: string
  /** How the page comes in; it slides in from the right unless stated. */
  opening?: 'slide' | 'fade' | 'slowFade'
  /** The bar has a menu button whose tap the page handles. */
  menuButton?: boolean
  /** The page hides by itself what was another viewer's, and is not opened anew for the next one. */
  waitsForViewer?: boolean
}

export interface TabItem {
  route: string
  text: string
  icon: string
  selectedIcon: string
}

export type PageQuery = Readonly<Record<string, string>>

/** Who asked to leave a page: the app's own code, or the member with the back key, a gesture or the bar. */
export type BackSource = 'app' | 'member'

export interface PageEvents {
  show: []
  ready: []
  hide: []
  unload: []
  /** A handler that answers true keeps the page. */
  backPress: [source: BackSource]
  /** For those who only want to know that a back press came, kept or not. */
  backPressed: []
  pullDownRefresh: []
  pageScroll: [scrollTop: number]
  reachBottom: []
  tabItemTap: [index: number]
  barButtonTap: [index: number]
}
export type PageEventName = keyof PageEvents

export interface PagesOptions {
  routes: Readonly<Record<string, PageStyle>>
  tabs: readonly TabItem[]
  /** Route that opens when the address names none. */
  entry: string
  /** Fails at once when the signal says that nobody waits for the page any more. */
  load(route: string, signal: AbortSignal): Promise<Component>
  /** Who uses the app now; empty for a guest. */
  viewer?: () => string
}
