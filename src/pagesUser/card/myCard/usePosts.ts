import { computed } from 'vue'
import type { CardPage, CardPosts } from './context'

/** What the card's owner has posted. */
export function usePosts({ state }: CardPage): CardPosts {
  return {
    view: computed(() => ({ isOwner: state.isOwner })),
    open() {},
    refresh() {},
    loadMore() {},
    publish() {},
    stopVideo() {},
  }
}
