import { onScopeDispose } from 'vue'
import { on } from '@/shell/events'
import { onShow } from '@/shell/pages/page'
import type { CardCovers, CardPage } from './context'
import { useCardGeneration } from './useCardGeneration'
import { useCoverPictures, type CoverKind } from './useCoverPictures'
import { useCoverPopups } from './useCoverPopups'

/** The pictures by which the card is handed on. */
export function useCovers(page: CardPage): CardCovers {
  const { state } = page
  const pictures = useCoverPictures(state)
  /** The owner has changed something since the pictures were drawn. */
  let isStale = false
  let renewal = Promise.resolve()

  async function renew(): Promise<void> {
    if (!isStale || !state.isOwner || state.isGone) return
    isStale = false
    await page.reader.load({ silent: true, preloadCover: false })
    if (state.hasFailed) {
      isStale = true
      throw new Error('名片更新失败，请稍后重试')
    }
    if (state.card && state.isOwner) {
      await pictures.redraw(state.isIndependent ? ['independent'] : ['card', 'independent'])
    }
  }

  /** One after another: what changes while the pictures are drawn needs new ones. */
  const catchUp = () => (renewal = renewal.catch(() => {}).then(renew))

  async function prepare(kind: () => CoverKind): Promise<void> {
    await catchUp()
    await pictures.ensure(kind())
  }

  const popups = useCoverPopups(page, pictures, prepare)

  /** Guests can't keep a picture. */
  function preload(): void {
    const isLikely = state.isOwner || state.isIndependent
    if (isLikely && state.isMember && state.card) void prepare(popups.sharedKind).catch(() => {})
  }

  async function regenerate(): Promise<void> {
    isStale = true
    if (state.isShown) await catchUp().catch(() => {})
  }

  onShow(preload)
  onScopeDispose(on("userInfo's message is change", () => void (isStale = true)))

  return { take: pictures.take, preload, regenerate, ...popups, ...useCardGeneration(page) }
}
