import type { PrivateContactTag } from './api'

/** The page that shows dialogs above the map; its query says which one. */
export const overlayPath = '/pages/connect/modalOverlay'

interface TipAnswer {
  confirmed: boolean
}

export interface TagAnswer {
  confirmed: boolean
  /** The chosen tags; empty when not confirmed. */
  items: PrivateContactTag[]
}

declare module '@/shell/events' {
  interface AppEvents {
    'connect:loginOverlayClosed': undefined
    /** Comes exactly once for each tip, however it was left. */
    'connect:tipDialogResult': TipAnswer
    /** Comes exactly once for each tag picker, however it was left. */
    'connect:labelSelectResult': TagAnswer
    /** All tags of the member, after some were created, imported or deleted in the picker. */
    'connect:labelTagListChange': PrivateContactTag[]
    /** The tags that the picker deleted. */
    'connect:labelTagsDeleted': PrivateContactTag[]
  }
}
