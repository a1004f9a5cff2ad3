/*
 * Holds a back press while there are unsaved changes, and leaves the page once the member
 * confirms.
 */
import type { Ref } from 'vue'
import { feedback } from '@/services/feedback/feedback'
import { leavePage } from '@/services/navigation'
import { onBackPress } from '@/shell/pages/page'

/** Asks before a back press would lose changes. */
export function useLeaveQuestion(isChanged: Readonly<Ref<boolean>>): void {
  async function ask(): Promise<void> {
    const isCertain = await feedback.confirm({
      content: '修改的内容还没有保存，确定离开吗？',
      confirmText: '离开',
      cancelText: '继续编辑',
    })
    if (isCertain) await leavePage()
  }

  onBackPress((source) => {
    // Moves made by the app itself pass without a question.
    if (source === 'app' || !isChanged.value) return false
    // The handler has to answer at once, so it holds the page and lets the question run on.
    void ask()
    return true
  })
}
