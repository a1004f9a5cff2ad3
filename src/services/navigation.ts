import type { Page } from '@/shell/pages/page'
import {
  backPage,
  isGivenUp,
  pageStack,
  pushPage,
  relaunchPage,
  replacePage,
  switchTab,
  topPage,
  whenPagesSettled,
} from '@/shell/pages/stack'
import { feedback } from './feedback/feedback'
import { entryRoute, givenPath, tabs, type PagePath } from './routes'

export type PageParams = Readonly<Record<string, unknown>>

export const tabPageRoutes: readonly string[] = tabs.map(({ route }) => route)

export const homePath: PagePath = `/${entryRoute}`
export const myCardPath = '/pagesUser/card/myCard'

let underWay = 0
let isSettling = false
let idleCallers: (() => void)[] = []

/** Missing and empty parameters are left out. */
export function withQuery(url: string, params: PageParams = {}): string {
  const query = Object.entries(params)
    .filter(([, value]) => value != null && value !== '')
    .map(([key, value]) => `${encodeURIComponent(key)}=${encodeURIComponent(String(value))}`)
    .join('&')
  if (!query) return url
  return `${url}${url.includes('?') ? '&' : '?'}${query}`
}

export const buildUrl = (path: PagePath, params?: PageParams): PagePath => givenPath(withQuery(path, params))

/** Where an open page is found again, with its own parameters or others. */
export const pathOf = ({ route, query }: Pick<Page, 'route' | 'query'>, params: PageParams = query): PagePath =>
  buildUrl(givenPath(`/${route}`), params)

const navigateBy =
  (open: (url: string) => Promise<void>) =>
  async (path: PagePath, params?: PageParams): Promise<void> => {
    underWay++
    try {
      await open(buildUrl(path, params))
    } finally {
      underWay--
      if (!underWay) settle()
    }
  }

/** Waits for the next task: whoever awaited this navigation may begin another one right away. */
function settle(): void {
  isSettling = true
  setTimeout(() => {
    if (underWay) return
    isSettling = false
    const callers = idleCallers
    idleCallers = []
    callers.forEach((resume) => resume())
  })
}

/** Resolves when no page is being opened any more. */
async function whenIdle(): Promise<void> {
  if (underWay || isSettling) await new Promise<void>((resume) => idleCallers.push(resume))
  await whenPagesSettled()
}

/** Tab pages take no parameters. */
const showTab: (path: PagePath) => Promise<void> = navigateBy(switchTab)

/** Shows a page in the place of the one on top, or goes back to it where it lies below. */
async function returnTo(url: PagePath): Promise<void> {
  const stepsBack = [...pageStack.levels].reverse().findIndex((page) => page.url === url)
  await (stepsBack > 0 ? navigation.back(stepsBack) : navigation.replace(url))
}

export const navigation = {
  push: navigateBy(pushPage),
  replace: navigateBy(replacePage),
  /** The way back from a page that was opened alone: further back presses wait for it, too. */
  leaveFor: navigateBy((url) => replacePage(url, true)),
  relaunch: navigateBy(relaunchPage),
  switchTab: showTab,
  back: backPage,
  returnTo,
  whenIdle,
}

/** Opens another page where the first can't be opened, unless the member has gone elsewhere instead of waiting for it. */
export const orElse =
  (open: () => Promise<void>) =>
  async (failure: unknown): Promise<void> => {
    if (!isGivenUp(failure)) await open()
  }

/** For a page's own way out: one that was opened alone has nothing below and leads to the home tab. */
export const leavePage = (): Promise<void> => leaveIfOnTop(topPage())

/**
 * For a page that is left once something is done: the member may have gone on by themselves meanwhile. `other` is
 * where one that was opened alone leads.
 */
export async function leaveIfOnTop(page: Page | undefined, other = homePath): Promise<void> {
  if (page === topPage()) await navigation.back().catch(orElse(() => navigation.leaveFor(other)))
}

/** For tab pages that hide: runs when another tab took their place, not when a page covers them. */
export function whenLeftForOtherTab(route: string, leave: () => void): void {
  setTimeout(() => {
    const top = topPage()?.route ?? ''
    if (top !== route && tabPageRoutes.includes(top)) leave()
  })
}

export async function openMyCardAfterPublish(): Promise<void> {
  await navigation
    .replace(myCardPath)
    .catch(() => feedback.toast('发布成功，请从「我的」打开名片'))
}
