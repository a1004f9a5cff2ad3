import type { Component } from 'vue'
import { feedback } from '@/services/feedback/feedback'
import { entryRoute, sharedPages } from '@/services/routes'
import { isLocalBuild } from '@/settings'
import type { PageStyle } from '@/shell/pages/types'

/** Local builds show the shared components in all their states. */
export const galleryRoutes: Record<string, PageStyle> = isLocalBuild
  ? {
      gallery: { title: '组件' },
      'gallery/publish': { title: '发布公司介绍' },
      'gallery/write': { title: '写消息' },
      'gallery/chat': { title: '聊天', noScroll: true },
    }
  : {}

/** A page's file path is its route; routes without a file say that they aren't built yet. */
export async function loadPage(route: string): Promise<Component> {
  try {
    return (await fileOf(route)).default
  } catch (error) {
    // Said here, since most who open a page do not wait for it.
    feedback.failure(error, '页面加载失败，请检查网络后重试')
    throw error
  }
}

/** Gets a page's code before anybody asks for the page. Where that fails, the page is loaded when it is opened. */
export function prepareCode(route: string): void {
  fileOf(route).catch(() => {})
}

async function fileOf(route: string): Promise<{ default: Component }> {
  // It comes with the start, which the long list of all pages would hold up.
  if (route === entryRoute) return import('@/pages/index/index.vue')
  const { pageFiles } = await import('./pageFiles')
  const load = pageFiles[`../${sharedPages[route] ?? route}.vue`]
  return load ? load() : import('./UnbuiltPage.vue')
}
