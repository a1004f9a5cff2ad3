import { nextTick, shallowRef, type Component } from 'vue'
import { feedback } from '@/services/feedback/feedback'

/**
 * Something that a page opens on a tap, and whose code must not keep the page itself waiting:
 *
 *     const sheet = useLateComponent(() => import('./ShareSheet.vue'))
 *     const share = async () => (await sheet.isReady()) && popup.value?.open()
 *     // <main @pointerdown.once="sheet.preload"> <component :is="sheet.component.value" ref="popup" />
 */
export function useLateComponent<C extends Component>(load: () => Promise<{ default: C }>) {
  const component = shallowRef<C>()

  async function add(): Promise<void> {
    component.value ??= (await load()).default
    await nextTick()
  }

  /** False when it can't be loaded, which the member is told. */
  function isReady(): Promise<boolean> {
    return add().then(
      () => true,
      (error) => {
        feedback.failure(error, '打开失败，请检查网络后重试')
        return false
      },
    )
  }

  return { component, isReady, preload: () => void add().catch(() => {}) }
}
