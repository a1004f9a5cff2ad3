import { markRaw } from 'vue'
import { ShellError } from '../errors'
import { Page } from './page'
import type { PagesOptions } from './types'
import { parsePageUrl } from './url'

/** Makes pages from their addresses. What a page draws is loaded when the page is first reached. */
export function pageFactory({ routes, load }: PagesOptions) {
  function describe(url: string): Page {
    const { route } = parsePageUrl(url)
    const style = Object.hasOwn(routes, route) ? routes[route] : undefined
    if (!style) throw new ShellError(`page not found: ${route}`, '页面不存在')
    return new Page(url, style)
  }

  async function awake(page: Page, signal: AbortSignal): Promise<Page> {
    try {
      page.component ??= markRaw(await load(page.route, signal))
    } catch (cause) {
      throw new ShellError(`page could not be loaded: ${page.route}`, '页面加载失败，请检查网络后重试', { cause })
    }
    return page
  }

  /** Loads the top page of a stack, and what shows through it. */
  async function awakeTop(pages: readonly Page[], signal: AbortSignal): Promise<Page> {
    const top = await awake(pages.at(-1)!, signal)
    if (top.isSeeThrough && pages.length > 1) await awakeTop(pages.slice(0, -1), signal)
    return top
  }

  return { describe, awakeTop }
}
