import { onScopeDispose, toValue, type MaybeRefOrGetter } from 'vue'
import { feedback } from '@/services/feedback/feedback'
import { leaveIfOnTop } from '@/services/navigation'
import type { RouteStyle } from '@/services/routes'
import { on } from '@/shell/events'
import { takeBackPresses } from '@/shell/pages/backPress'
import { usePage } from '@/shell/pages/page'
import { topPage } from '@/shell/pages/stack'
import { isBackGuarded } from './useBackPressGuard'

/** Asks before a back press, or a release of the app, would lose changes. */
export function useLeaveQuestion(isChanged: MaybeRefOrGetter<boolean>, leave?: () => unknown): void {
  const page = usePage()

  async function ask(): Promise<void> {
    const isCertain = await feedback.confirm({
      content: '修改的内容还没有保存，确定离开吗？',
      confirmText: '离开',
      cancelText: '继续编辑',
      confirmColor: 'var(--danger)',
    })
    if (isCertain) await (leave ? leave() : leaveIfOnTop(page))
  }

  // Registered anew with each first change: a back press asks before it closes a popup that was open by then.
  takeBackPresses(
    () => page,
    () => toValue(isChanged),
    (source) => {
      // While the changes are being saved, the page is held without a question.
      if (source === 'app' || isBackGuarded(page)) return false
      void ask()
      return true
    },
  )

  onScopeDispose(
    on('app.renewing', (tasks) => {
      if (toValue(isChanged)) tasks.push(isBackGuarded(page) ? Promise.reject(new Error('busy')) : allowReload())
    }),
  )
}

let permission: Promise<void> | undefined

/** Asks once for all the forms that lie on each other. */
function allowReload(): Promise<void> {
  permission ??= askToReload().finally(() => (permission = undefined))
  return permission
}

async function askToReload(): Promise<void> {
  const style: RouteStyle | undefined = topPage()?.style
  // Such a page can't show the question.
  if (style?.feedback === false) throw new Error('edited')
  const isCertain = await feedback.confirm({
    content: '应用已更新，需要重新加载。修改的内容还没有保存，确定加载吗？',
    confirmText: '重新加载',
    cancelText: '继续编辑',
  })
  if (!isCertain) throw new Error('edited')
}
