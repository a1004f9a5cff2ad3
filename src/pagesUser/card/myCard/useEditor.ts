import type { CardEditor, CardPage } from './context'

/** Lets the owner edit the card. */
export function useEditor(_page: CardPage): CardEditor {
  return { open() {} }
}
