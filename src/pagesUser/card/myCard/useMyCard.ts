import type { ConfirmOptions } from '@/composables/useConfirmDialog'
import type { ContentRecord } from '@/services/feed/records'
import type { CardPage } from './context'
import { useCardReader } from './useCardReader'
import { useCardSignIn } from './useCardSignIn'
import { useCardState } from './useCardState'
import { useCardTabs } from './useCardTabs'
import { useClues } from './useClues'
import { useCovers } from './useCovers'
import { useEditor } from './useEditor'
import { usePosts } from './usePosts'
import { useProfile } from './useProfile'
import { useShop } from './useShop'
import { createCardVisitReporter } from './visitReporter'

interface Overlays {
  ask: (question: ConfirmOptions) => Promise<boolean>
  shareContent: (content: ContentRecord) => void
}

/** Everything that the card page is made of. */
export function useMyCard(overlays: Overlays): CardPage {
  const page = { ...overlays, state: useCardState(), visits: createCardVisitReporter() } as CardPage
  return Object.assign(page, {
    reader: useCardReader(page),
    signIn: useCardSignIn(page),
    tabs: useCardTabs(page),
    profile: useProfile(page),
    shop: useShop(page),
    posts: usePosts(page),
    clues: useClues(page),
    covers: useCovers(page),
    editor: useEditor(page),
  })
}
