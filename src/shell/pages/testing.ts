import { flushPromises, mount, type VueWrapper } from '@vue/test-utils'
import type { Window } from 'happy-dom'
import { defineComponent, h, type Component } from 'vue'
import type { PageHistory } from './history'
import { usePage } from './page'
import PageStack from './PageStack.vue'
import { startPages } from './stack'
import type { PagesOptions, PageStyle, TabItem } from './types'

/** A browser's history without a browser. */
interface MemoryHistory extends PageHistory {
  /** The stack that each entry holds; none for an address that the member typed. */
  readonly entries: (string[] | undefined)[]
  readonly index: number
  /** The member moves with the browser's own buttons, or swipes. Below 0 the app has been left. */
  move(delta: number, wasShown?: boolean): Promise<void>
  /** The member types an address over the page's. */
  type(url: string): Promise<void>
}

/** Begins as after a reload of the page on top of a stack. */
export function memoryHistory(stack: string[] = []): MemoryHistory {
  const entries: (string[] | undefined)[] = stack.map((_, top) => stack.slice(0, top + 1))
  let index = Math.max(stack.length - 1, 0)
  let address = ''
  let announce = (_wasShown: boolean) => {}
  const arrive = async (wasShown = false) => {
    if (index >= 0) announce(wasShown)
    await flushPromises()
  }

  return {
    entries,
    get index() {
      return index
    },
    current: () => entries[index],
    address: () => address,
    push: (urls) => void entries.splice(++index, Infinity, urls),
    replace: (urls) => void (entries[index] = urls),
    go: async (delta) => void (index += delta),
    leave: (urls) => {
      entries[index] = urls
      index -= 1
    },
    onMove: (listener) => (announce = listener),
    move: (delta, wasShown) => {
      index += delta
      return arrive(wasShown)
    },
    type: (url) => {
      address = url
      entries.splice(++index, Infinity, undefined)
      return arrive()
    },
  }
}

export interface TestPages {
  wrapper: VueWrapper
  history: MemoryHistory
}

let opened: VueWrapper | undefined

/**
 * Opens a page stack on pages made for a test, by route; the first is the entry page:
 *
 *     await openPages({ 'pages/index/index': { setup: () => (useThing(), () => null) } })
 */
export async function openPages(
  pages: Record<string, Component>,
  {
    tabs = [],
    styles = {},
    history = memoryHistory(),
    load = async (route) => pages[route]!,
    viewer,
  }: {
    tabs?: string[]
    styles?: Record<string, PageStyle>
    history?: MemoryHistory
    load?: PagesOptions['load']
    viewer?: PagesOptions['viewer']
  } = {},
): Promise<TestPages> {
  opened?.unmount()
  ;(window as unknown as Window).happyDOM.settings.device.prefersReducedMotion = 'reduce'
  const SignIn = await signInPopup()
  const routes = Object.keys(pages)
  const started = startPages(
    {
      routes: Object.fromEntries(routes.map((route) => [route, styles[route] ?? {}])),
      tabs: tabs.map((route): TabItem => ({ route, text: route, icon: '', selectedIcon: '' })),
      entry: routes[0]!,
      load,
      viewer,
    },
    history,
  )
  const wrapper = mount(PageStack, {
    slots: { default: () => [h(PageContent), h(SignIn)] },
    global: { stubs: { transition: false, 'transition-group': false } },
  })
  opened = wrapper
  await started
  return { wrapper, history }
}

/** The app's frame shows it on every page. Loaded here, it finds what a test has replaced. */
async function signInPopup(): Promise<Component> {
  const { usePageSignIn } = await import('@/composables/pageSignIn')
  const { default: AppLoginPopup } = await import('@/components/auth/AppLoginPopup.vue')
  return defineComponent(() => {
    const popup = usePageSignIn()
    return () => h(AppLoginPopup, popup.value)
  })
}

const PageContent = defineComponent(() => {
  const page = usePage()
  return () => h(page.component!)
})
