import type { Component } from 'vue'
import { firstBanners } from '@/services/feed/firstBanners'
import { feedback } from '@/services/feedback/feedback'
import { tabPageRoutes } from '@/services/navigation'
import { entryRoute, sharedPages } from '@/services/routes'
import { whenMemberKnown } from '@/services/waiting'
import { isLocalBuild } from '@/settings'
import { topPage } from '@/shell/pages/stack'
import type { PageStyle } from '@/shell/pages/types'
import { showAwaited } from '@/shell/toast'

/** Local builds show the shared components in all their states. */
export const galleryRoutes: Record<string, PageStyle> = isLocalBuild
  ? {
      gallery: { title: '组件' },
      'gallery/publish': { title: '发布公司介绍' },
      'gallery/write': { title: '写消息' },
      'gallery/chat': { title: '聊天', noScroll: true },
    }
  : {}

/** Milliseconds that a page waits at most to know who has opened the app. */
const longestQuestion = 5000

/** A page's file path is its route. */
export async function loadPage(route: string, signal: AbortSignal): Promise<Component> {
  try {
    // When the app opens with a page, the server has yet to confirm its member. Tabs read anew once it has; other pages
    // would go on showing what guests see.
    const asksWho = !topPage() && !tabPageRoutes.includes(route)
    const loading = Promise.race([
      Promise.all([fileOf(route), asksWho && whenMemberKnown(longestQuestion)]),
      whenAborted(signal),
    ])
    // The first page has the opening picture to wait behind.
    const [file] = await (topPage() ? showAwaited(loading) : loading)
    return file.default
  } catch (error) {
    // Said here, since most who open a page do not wait for it.
    if (!signal.aborted) feedback.failure(error, '页面加载失败，请检查网络后重试')
    throw error
  }
}

const whenAborted = (signal: AbortSignal) =>
  new Promise<never>((_, reject) => signal.addEventListener('abort', () => reject(signal.reason)))

async function fileOf(route: string): Promise<{ default: Component }> {
  // Most people begin here: the list of all pages, a large file, would only delay it.
  if (route === entryRoute) {
    await firstBanners()
    return import('@/pages/index/index.vue')
  }
  const { pageFiles } = await import('./pageFiles')
  return pageFiles[`../${sharedPages[route] ?? route}.vue`]!()
}
