import { computed, shallowRef } from 'vue'
import type { CommentTarget } from '@/components/feed/AppCommentPost.vue'
import { useLoginGate } from '@/composables/useLoginGate'
import { buildUrl, type PageParams } from '@/services/navigation'

/**
 * Lets guests sign in for what only members can do. The page opens anew then: its address tells it the comment that
 * they were about to write.
 */
export function usePostSignIn(post: () => PageParams, beforeAsking: () => void) {
  const { authenticated, showLoginPopup, requestLogin } = useLoginGate()
  const awaited = shallowRef<CommentTarget>()

  const redirect = computed(() => {
    const { reply_comment_id, reply_userName } = awaited.value ?? {}
    const comment = awaited.value && { isComment: true, reply_comment_id, reply_userName }
    return buildUrl('/pages/content/detail', { ...post(), ...comment })
  })

  /** True for a member. */
  function gate(comment?: CommentTarget): boolean {
    awaited.value = comment
    if (!authenticated.value) beforeAsking()
    return requestLogin()
  }

  return { gate, showLoginPopup, redirect }
}
