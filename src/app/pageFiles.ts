import type { Component } from 'vue'
import { installPermissionFailureInterceptors } from '@/services/permissions/failures'
import { isLocalBuild } from '@/settings'
import { idle } from '@/shell/idle'
import { savesData } from '@/shell/network'

// Here and not at the start: on the home tab, which opens without this file, nobody chooses or saves pictures.
installPermissionFailureInterceptors()

/** A page's file begins with a small letter, the components in the folder beside it with a capital one. */
export const pageFiles = import.meta.glob<{ default: Component }>('../pages*/**/[a-z]*.vue')

if (isLocalBuild) {
  pageFiles['../gallery.vue'] = () => import('./gallery/Gallery.vue')
  pageFiles['../gallery/publish.vue'] = () => import('./gallery/PublishPage.vue')
  pageFiles['../gallery/write.vue'] = () => import('./gallery/WritePage.vue')
  pageFiles['../gallery/chat.vue'] = () => import('./gallery/ChatPage.vue')
}

/** The pages that most members open first. All are small, and with their code there they answer a tap at once. */
const firstTaps = ['mine/index', 'content/detail', 'message/index', 'platform/index']

/**
 * Gets their code before anybody asks for it, one after the other, while no list is under the thumb. Where that fails,
 * a page is loaded when it is opened.
 */
export async function prepareFirstTaps(): Promise<void> {
  if (savesData()) return
  for (const page of firstTaps) {
    await idle()
    await pageFiles[`../pages/${page}.vue`]!().catch(() => {})
  }
}
