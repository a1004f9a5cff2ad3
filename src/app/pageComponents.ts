import type { Component } from 'vue'
import { feedback } from '@/services/feedback/feedback'
import { sharedPages } from '@/services/routes'
import { isLocalBuild } from '@/settings'
import type { PageStyle } from '@/shell/pages/types'

/** A page's file begins with a small letter, the components in the folder beside it with a capital one. */
const files = import.meta.glob<{ default: Component }>('../pages*/**/[a-z]*.vue')

/** Local builds show the shared components in all their states. */
export const galleryRoutes: Record<string, PageStyle> = {}
if (isLocalBuild) {
  galleryRoutes.gallery = { title: '组件' }
  files['../gallery.vue'] = () => import('./gallery/Gallery.vue')
  galleryRoutes['gallery/publish'] = { title: '发布公司介绍' }
  files['../gallery/publish.vue'] = () => import('./gallery/PublishPage.vue')
  galleryRoutes['gallery/write'] = { title: '写消息' }
  files['../gallery/write.vue'] = () => import('./gallery/WritePage.vue')
  galleryRoutes['gallery/people'] = { title: '周边人脉', customBar: true }
  files['../gallery/people.vue'] = () => import('./gallery/PeoplePage.vue')
  galleryRoutes['gallery/chat'] = { title: '聊天', noScroll: true }
  files['../gallery/chat.vue'] = () => import('./gallery/ChatPage.vue')
}

/** A page's file path is its route; routes without a file say that they aren't built yet. */
export async function loadPage(route: string): Promise<Component> {
  const file = files[`../${sharedPages[route] ?? route}.vue`]
  try {
    return (await (file ? file() : import('./UnbuiltPage.vue'))).default
  } catch (error) {
    // Said here, since most who open a page do not wait for it.
    feedback.failure(error, '页面加载失败，请检查网络后重试')
    throw error
  }
}
