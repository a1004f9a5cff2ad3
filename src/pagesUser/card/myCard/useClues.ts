import { computed } from 'vue'
import type { CardClues, CardPage } from './context'

/** Who has looked at the card, which only its owner learns. */
export function useClues({ state }: CardPage): CardClues {
  return {
    view: computed(() => ({ isOwner: state.isOwner })),
    open() {},
    refresh() {},
    loadMore() {},
  }
}
