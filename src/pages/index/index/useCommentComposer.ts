import { onScopeDispose, type Ref } from 'vue'
import type { CommentDone, CommentTarget } from '@/components/feed/AppCommentPost.vue'
import { emit } from '@/shell/events'
import { hideTabBar, showTabBar } from '@/shell/pages/tabBar'

/** The comment composer, to which the tab bar gives its place. */
export function useCommentComposer(
  composer: Readonly<Ref<{ open: (target: CommentTarget) => unknown } | null>>,
) {
  let hidesTabBar = false

  function open(target: CommentTarget): void {
    hidesTabBar = true
    hideTabBar()
    composer.value?.open(target)
  }

  function onClose(): void {
    if (hidesTabBar) showTabBar()
    hidesTabBar = false
  }

  /** What could not be sent stays in the open composer. */
  function onDone({ success, content_id }: CommentDone): void {
    if (!success) return
    onClose()
    emit('content.updated', { id: content_id })
  }

  onScopeDispose(onClose)

  return { open, events: { close: onClose, done: onDone } }
}
