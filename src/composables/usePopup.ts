import { nextTick, watch, type Ref } from 'vue'
import type { PopupType } from '@/shell/widgets/PopupContainer.vue'

export interface PopupHandle {
  open(type?: PopupType): void
  close(): void
}

/** Opens and closes a popup container with a flag that may change back before the popup is drawn. */
export function bindPopupVisibility(
  popup: Readonly<Ref<PopupHandle | null | undefined>>,
  isVisible: () => boolean,
  type: PopupType = 'center',
): void {
  watch(
    isVisible,
    async (visible) => {
      await nextTick()
      if (visible !== isVisible()) return
      if (visible) popup.value?.open(type)
      else popup.value?.close()
    },
    { immediate: true },
  )
}
