import { contentApi } from '@/services/feed/contentApi'
import { unlessGone } from '@/services/request/lostAnswer'
import { feedback } from '@/services/feedback/feedback'
import type { ModalOptions } from '@/services/feedback/modalQueue'
import { leaveIfOnTop } from '@/services/navigation'
import type { PagePath } from '@/services/routes'
import { noteSession } from '@/services/sessionGeneration'
import { emit } from '@/shell/events'
import { usePage } from '@/shell/pages/page'

export interface Deletion {
  question: ModalOptions
  send: () => Promise<unknown>
  failureText: string
  /** Where a page leads that was opened alone, instead of to the home tab. */
  exit?: PagePath
}

/** False where the member said no, or has signed out before they answered. */
export async function confirms(question: ModalOptions): Promise<boolean> {
  const isSameMember = noteSession()
  return (await feedback.confirm({ ...question, confirmColor: 'var(--danger)' })) && isSameMember()
}

/** Asks, deletes the post that a page is about, and leaves the page; `run` tells of a failure. */
export function usePostDeletion(
  id: string,
  run: (task: () => Promise<unknown>, failureText: string) => Promise<unknown>,
) {
  const page = usePage()
  let isDeleted = false

  return async ({ question, send, failureText, exit }: Deletion): Promise<void> => {
    if (isDeleted || !(await confirms(question))) return
    const remove = async () => {
      await send().catch((error) => unlessGone(error, () => contentApi.detail(id)))
      isDeleted = true
      emit('content.deleted', { id })
      feedback.toast('删除成功')
      await leaveIfOnTop(page, exit).catch(() => feedback.toast('已删除，请返回列表'))
    }
    await run(remove, failureText)
  }
}
