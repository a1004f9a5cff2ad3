import type { Component } from 'vue'
import { isLocalBuild } from '@/settings'
import type { PageStyle } from '@/shell/pages/types'

const files = import.meta.glob<{ default: Component }>('../pages*/**/*.vue')

/** Local builds show the shared components in all their states. */
export const galleryRoutes: Record<string, PageStyle> = {}
if (isLocalBuild) {
  galleryRoutes.gallery = { title: '组件' }
  files['../gallery.vue'] = () => import('./gallery/Gallery.vue')
  galleryRoutes['gallery/publish'] = { title: '发布公司介绍' }
  files['../gallery/publish.vue'] = () => import('./gallery/PublishPage.vue')
}

/** A page's file path is its route; routes without a file say that they aren't built yet. */
export async function loadPage(route: string): Promise<Component> {
  const file = files[`../${route}.vue`]
  return (await (file ? file() : import('./UnbuiltPage.vue'))).default
}
