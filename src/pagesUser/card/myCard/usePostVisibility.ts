import { ref } from 'vue'
import type { PostCard } from '@/composables/usePostList'
import { feedback } from '@/services/feedback/feedback'
import { circleUserApi } from '@/services/people/api'
import { storage, storageKeys } from '@/services/storage'
import { appMonitor } from '@/services/tracking/appMonitor'
import { fieldsOf } from '@/services/values/fields'
import type { CardPage } from './context'
import { isOnCard } from './cardPost'

const explanations = {
  显示: '操作后该动态访问名片用户将可以查看',
  隐藏: '操作后访问名片用户将无法查看该动态',
}

const log = (stage: string, fields: object) => console.log('[card-dynamic-visibility]', stage, fields)

/** Lets the owner choose which posts visitors of the card see. */
export function usePostVisibility({ state, ask }: CardPage, refresh: () => Promise<void>) {
  const isBusy = ref(false)

  async function toggle({ id, raw }: PostCard): Promise<void> {
    const owner = state.ownerId
    const isCurrent = () => !state.isGone && state.isOwner && state.ownerId === owner
    const showOnCard = isOnCard(raw) ? 0 : 1
    const action = showOnCard ? '显示' : '隐藏'
    const confirmKey = `${storageKeys.cardDynamicVisibilityConfirmPrefix}${owner}:${showOnCard}`
    log('click', { contentId: id, showOnCard, isOwner: state.isOwner, busy: isBusy.value })
    if (isBusy.value || !id || !isCurrent()) return

    if (!storage.has(confirmKey)) {
      log('confirmation-requested', { contentId: id, showOnCard })
      const confirmed = await ask({ title: action, content: explanations[action], confirmText: action })
      log('confirmation-result', { contentId: id, confirmed })
      if (!confirmed || isBusy.value || !isCurrent()) return
    }
    isBusy.value = true
    log('request', { contentId: id, showOnCard })
    try {
      const answer = await circleUserApi.setDynamicCardVisibility({
        content_ids: [id],
        show_on_card: showOnCard,
      })
      log('response', { contentId: id, code: answer?.code, updated: answer?.data?.updated, showOnCard })
      remember(confirmKey)
      if (!isCurrent()) return
      raw.show_on_card = showOnCard
      feedback.toast(`${action}成功`)
      await refresh()
    } catch (error) {
      const { code, message } = fieldsOf(error)
      log('error', { contentId: id, code, message })
      if (isCurrent()) feedback.failure(error, `${action}失败，请稍后重试`)
    } finally {
      isBusy.value = false
    }
  }

  return { isBusy, toggle }
}

/** Whoever has done it once knows what it does. */
function remember(key: string): void {
  try {
    storage.set(key, true)
  } catch (error) {
    appMonitor.reportError(error, { module: 'myCard', operation: 'saveDynamicVisibilityConfirmation' })
  }
}
