import type { Component } from 'vue'
import { installPermissionFailureInterceptors } from '@/services/permissions/failures'
import { isLocalBuild } from '@/settings'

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
