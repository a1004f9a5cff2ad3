import { onScopeDispose, ref } from 'vue'
import { drawUserCard } from '@/services/card/poster'
import type { PrivateContact } from '@/services/contacts/api'
import {
  ShareCoverError,
  shareCoverErrorText,
  shareCoverFields,
  uploadShareCover,
} from '@/services/contacts/cover'
import { contactPoster } from '@/services/contacts/written'
import { feedback } from '@/services/feedback/feedback'
import { on } from '@/shell/events'
import { removeFile } from '@/shell/files'

/** The picture by which a contact of the member's book is handed on. */
export function useShareCover(failureText: string) {
  /** The best there is: one that was just drawn lies on this phone until it is uploaded. */
  const cover = ref('')
  /** The page, or the contact: nobody waits for the picture any more. */
  let isGone = false

  /** Draws the picture anew, shows it and lets the contact keep it. A failure ends here. */
  async function drawCover(contact: PrivateContact): Promise<void> {
    if (isGone) return
    try {
      const path = await drawUserCard(contactPoster(contact))
      cover.value = path
      cover.value = await uploadShareCover({ path, contact, onUploaded: (url) => (cover.value = url) })
      Object.assign(contact, shareCoverFields(cover.value))
      void removeFile(path)
    } catch (error) {
      const text = error instanceof ShareCoverError ? shareCoverErrorText(error) : failureText
      if (!isGone) feedback.toast(text)
    }
  }

  const giveUp = () => (isGone = true)
  onScopeDispose(giveUp)
  onScopeDispose(on('connectMy:removeItem', giveUp))
  return { cover, drawCover }
}
