import type { PageQuery } from '@/shell/pages/types'

let handedOver: PageQuery | undefined

/**
 * What was read from the picture of a business card, on its way to the form for a new contact. It goes in memory: an
 * address would keep the person in the browser's history.
 */
export const scannedCard = {
  /** Lends it to the form while that opens. */
  async handOver(card: PageQuery, openForm: () => Promise<void>): Promise<void> {
    handedOver = card
    await openForm().finally(() => (handedOver = undefined))
  },

  current: () => handedOver,
}
