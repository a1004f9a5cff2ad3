import { createDialogChannel } from '@/services/feedback/dialogChannel'
import { publishErrorMessage } from './failureText'

const titles: Record<string, string> = {
  goods: '商品发布失败',
  activity: '活动发布失败',
}

/** The member may be anywhere when a publish fails in the background. */
const channel = createDialogChannel({ queueWhenUnavailable: true, retainOnHide: true })

/** Makes the calling page one that tells about failures, with `AppPublishFailurePopup`. */
export function usePublishFailureDialog() {
  const { dialog, closeDialog } = channel.useDialog()
  return { publishFailureDialog: dialog, closePublishFailureDialog: closeDialog }
}

export function showPublishFailureDialog(error: unknown, type = 'dynamic'): Promise<boolean> {
  return channel.showDialog({
    title: titles[type] ?? '动态发布失败',
    content: publishErrorMessage(error),
  })
}
