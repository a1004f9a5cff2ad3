import { reactive } from 'vue'
import { feedback } from '@/services/feedback/feedback'
import { emit } from '@/shell/events'
import type { CardEditor, CardPage } from './context'

/** Lets the owner edit the card. */
export function useEditor(page: CardPage): CardEditor {
  const editor = reactive({
    isOpen: false,
    open: () => void (editor.isOpen = true),
    close: () => void (editor.isOpen = false),
    finish,
  })

  function finish(): void {
    editor.close()
    feedback.toast('修改成功')
    emit("userInfo's message is change")
    void page.covers.regenerate()
  }

  return editor
}
