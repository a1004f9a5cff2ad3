import type { Ref } from 'vue'
import { feedback } from '@/services/feedback/feedback'
import { leaveIfOnTop } from '@/services/navigation'
import { onBackPress, usePage } from '@/shell/pages/page'
import { isBackGuarded } from './useBackPressGuard'

/** Asks before a back press would lose changes. */
export function useLeaveQuestion(isChanged: Readonly<Ref<boolean>>, leave?: () => unknown): void {
  const page = usePage()

  async function ask(): Promise<void> {
    const isCertain = await feedback.confirm({
      content: '修改的内容还没有保存，确定离开吗？',
      confirmText: '离开',
      cancelText: '继续编辑',
    })
    if (isCertain) await (leave ? leave() : leaveIfOnTop(page))
  }

  onBackPress((source) => {
    // While the changes are being saved, the page is held without a question.
    if (source === 'app' || !isChanged.value || isBackGuarded(page)) return false
    void ask()
    return true
  })
}
