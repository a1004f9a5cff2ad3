import { reactive, watch } from 'vue'
import { hasReturned } from '@/composables/useReturned'
import { feedback } from '@/services/feedback/feedback'
import { emit } from '@/shell/events'
import { usePage } from '@/shell/pages/page'
import type { CardEditor, CardPage } from './context'

/** Lets the owner edit the card. */
export function useEditor(page: CardPage): CardEditor {
  const { state } = page
  const editor = reactive({
    /** After a reload, the owner comes back from choosing a region for it. */
    isOpen: hasReturned(usePage()),
    open: () => void (editor.isOpen = true),
    close: () => void (editor.isOpen = false),
    save: (action: () => unknown) => page.signIn.gate(() => editor.isOpen && action()),
    finish,
  })

  function finish(): void {
    editor.close()
    feedback.toast('修改成功')
    emit("userInfo's message is change")
    void page.covers.regenerate()
  }

  // The form waits for an owner whose session has ended, but for nobody else.
  watch(
    () => state.viewerId !== '' && !state.isOwner,
    (isStranger) => isStranger && editor.close(),
  )

  return editor
}
