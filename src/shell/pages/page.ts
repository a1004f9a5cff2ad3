import {
  callWithAsyncErrorHandling,
  ErrorCodes,
  getCurrentInstance,
  inject,
  markRaw,
  nextTick,
  onBeforeMount,
  onScopeDispose,
  shallowReactive,
  type Component,
  type ComponentInternalInstance,
  type InjectionKey,
} from 'vue'
import type { NativeView } from './nativeView'
import type { PageEventName, PageEvents, PageQuery, PageStyle } from './types'
import { parsePageUrl } from './url'

type Handler<N extends PageEventName> = (...payload: PageEvents[N]) => unknown
interface Registration {
  handler: (...payload: unknown[]) => unknown
  owner: ComponentInternalInstance | null
}

export interface PageShade {
  color: string
  animated: boolean
  /** Answers a tap. */
  dismiss: () => void
}

let lastId = 0

/** One page on the stack: its address, its look, and the hooks of all components in it. */
export class Page {
  readonly id = ++lastId
  /** Where the page opens when the app is loaded anew. */
  url: string
  readonly route: string
  readonly query: PageQuery
  readonly style: PageStyle
  /** Missing until the page is reached: after a reload only the top page is built. */
  component: Component | undefined
  title: string
  /** The page has been drawn and shown before. */
  ready = false
  /** The member whose page it is, also when their session has ended; empty while only guests have seen it. */
  viewer = ''
  /** Nobody's session had ended when it was left for the page above. */
  wasLeftByMember = false
  /** The page below shows through this one. */
  readonly isSeeThrough: boolean
  /** Masks of open popups, which darken the bars around the page too. */
  shades: readonly PageShade[] = []
  nativeViews: readonly NativeView[] = []
  /** What scrolls; missing until the page is drawn. */
  scroller: Element | undefined
  /** Overlays that keep the page behind them from scrolling. */
  scrollLocks = 0
  /** What a swipe from the edge does; "none" while the page must not be left. */
  swipeBack: 'close' | 'none' = 'close'

  private readonly hooks = markRaw(new Map<PageEventName, Registration[]>())

  constructor(url: string, style: PageStyle) {
    const { route, query } = parsePageUrl(url)
    this.url = url
    this.route = route
    this.query = query
    this.style = style
    this.isSeeThrough = style.background === 'transparent'
    this.title = style.title ?? ''
    return shallowReactive(this)
  }

  /** Scrolls to so many pixels from the top. What stands on the page comes into view by its own `scrollIntoView`. */
  scrollTo(top: number, behavior: ScrollBehavior = 'smooth'): void {
    this.scroller?.scrollTo({ top, behavior })
  }

  /** Adds a handler until the component that adds it is gone. */
  on<N extends PageEventName>(event: N, handler: Handler<N>): void {
    const registration: Registration = {
      handler: handler as Registration['handler'],
      owner: getCurrentInstance(),
    }
    const registrations = this.hooks.get(event) ?? []
    this.hooks.set(event, registrations)
    registrations.push(registration)
    onScopeDispose(() => registrations.splice(registrations.indexOf(registration), 1))
  }

  /** Calls every handler and gives what they answer: promises, where they take their time. */
  emit<N extends PageEventName>(event: N, ...payload: PageEvents[N]): unknown[] {
    return [...(this.hooks.get(event) ?? [])].map((registration) => call(registration, payload))
  }

  /** Resolves once the hooks have run that the page has for its being on top. */
  async show(): Promise<void> {
    this.emit('show')
    if (this.ready) return
    this.ready = true
    await nextTick()
    this.emit('ready')
  }

  /** Offers the event to the newest handler first; true when one of them took it. */
  offer<N extends PageEventName>(event: N, ...payload: PageEvents[N]): boolean {
    const newestFirst = [...(this.hooks.get(event) ?? [])].reverse()
    return newestFirst.some((registration) => call(registration, payload) === true)
  }
}

function call({ handler, owner }: Registration, payload: unknown[]): unknown {
  return callWithAsyncErrorHandling(handler, owner, ErrorCodes.COMPONENT_EVENT_HANDLER, payload)
}

export const pageKey: InjectionKey<Page> = Symbol('page')

/** The page that the calling component stands on. */
export function usePage(): Page {
  const page = inject(pageKey)
  if (!page) throw new Error('Page hooks work in components on a page only.')
  return page
}

/** Runs before the calling component is first drawn, with the page's query, each value decoded once. */
export function onLoad(handler: (query: PageQuery) => unknown): void {
  const page = usePage()
  onBeforeMount(() => handler(page.query))
}

const hook =
  <N extends PageEventName>(event: N) =>
  (handler: Handler<N>): void =>
    usePage().on(event, handler)

export const onShow = hook('show')
/** After the page was first drawn and shown. */
export const onReady = hook('ready')
export const onHide = hook('hide')
export const onUnload = hook('unload')
/** A handler that answers true keeps the page; the newest handler is asked first. */
export const onBackPress = hook('backPress')
export const onBackPressed = hook('backPressed')
export const onPullDownRefresh = hook('pullDownRefresh')
export const onPageScroll = hook('pageScroll')
export const onReachBottom = hook('reachBottom')
export const onTabItemTap = hook('tabItemTap')
export const onBarButtonTap = hook('barButtonTap')
