import {
  createDialogChannel,
  type DialogOptions,
  type DialogState,
} from '@/services/feedback/dialogChannel'
import type { ModalLook } from '@/services/feedback/modalQueue'

export type ConfirmOptions = DialogOptions & Partial<ModalLook>

/**
 * A yes-or-no dialog that the page draws itself:
 *
 *     const { dialog, closeDialog, confirm } = useConfirmDialog()
 *     // <AppConfirmPopup :state="dialog" @close="closeDialog" />
 */
export function useConfirmDialog(): {
  dialog: DialogState<ConfirmOptions>
  closeDialog: (confirmed?: boolean) => boolean
  confirm: (options: ConfirmOptions) => Promise<boolean>
} {
  const channel = createDialogChannel<ConfirmOptions>()
  return { ...channel.useDialog(), confirm: channel.showDialog }
}
