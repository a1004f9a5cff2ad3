import { shallowRef } from 'vue'
import { ShellError } from './errors'

interface ActionSheetOptions {
  title?: string
  items: readonly string[]
}

interface OpenSheet extends ActionSheetOptions {
  choose(index: number): void
  dismiss(): void
}

/** The sheet that `ActionSheetHost` draws. */
export const openSheet = shallowRef<OpenSheet>()

/** Offers a choice at the bottom of the screen and answers its index; fails when the member wants none. */
export function showActionSheet(options: ActionSheetOptions): Promise<number> {
  openSheet.value?.dismiss()
  const close = () => (openSheet.value = undefined)
  return new Promise((resolve, reject) => {
    openSheet.value = {
      ...options,
      choose(index) {
        close()
        resolve(index)
      },
      dismiss() {
        close()
        reject(new ShellError('showActionSheet:fail cancel', '已取消'))
      },
    }
  })
}
