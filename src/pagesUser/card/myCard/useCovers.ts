import type { CardCovers, CardPage } from './context'

/** The pictures by which the card is handed on. */
export function useCovers(_page: CardPage): CardCovers {
  return {
    take() {},
    preload() {},
    async regenerate() {},
    share() {},
    generate() {},
    async bind() {},
    openPopup() {},
  }
}
