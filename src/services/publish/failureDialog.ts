import { watch } from 'vue'
import { createDialogChannel, type DialogOptions } from '@/services/feedback/dialogChannel'
import { currentMemberId } from '@/services/profile/memberId'
import { publishErrorMessage } from './failureText'

const titles: Record<string, string> = {
  goods: '商品发布失败',
  activity: '活动发布失败',
}

interface Failure extends DialogOptions {
  /** Whose content it was. */
  memberId: string
}

/** The member may be anywhere when a publish fails in the background. */
const channel = createDialogChannel<Failure>({ queueWhenUnavailable: true, retainOnHide: true })

/** Makes the calling page one that tells about failures, with `AppPublishFailurePopup`. */
export function usePublishFailureDialog() {
  const { dialog, closeDialog } = channel.useDialog()
  // By the time that a page can tell, somebody else may hold the phone.
  watch(
    () => dialog.visible && dialog.memberId !== currentMemberId(),
    (isOver) => isOver && closeDialog(),
  )
  return { publishFailureDialog: dialog, closePublishFailureDialog: closeDialog }
}

export function showPublishFailureDialog(error: unknown, type = 'dynamic'): Promise<boolean> {
  return channel.showDialog({
    title: titles[type] ?? '动态发布失败',
    content: publishErrorMessage(error),
    memberId: currentMemberId(),
  })
}
