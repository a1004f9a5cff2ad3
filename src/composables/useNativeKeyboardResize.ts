import { onMounted, readonly, ref, toValue, watch, type MaybeRefOrGetter, type Ref } from 'vue'
import { isIos } from '@/services/permissions/system'

/**
 * Whether the page itself makes room for an iPhone's keyboard, so that nothing on it has to. Once it does, it stays
 * so: every page of the app ends above the keyboard.
 */
export function useNativeKeyboardResize(enabled: MaybeRefOrGetter<boolean> = true): Readonly<Ref<boolean>> {
  const isApplied = ref(false)
  const apply = () => {
    if (toValue(enabled) && isIos()) isApplied.value = true
  }
  onMounted(apply)
  watch(() => toValue(enabled), apply)
  return readonly(isApplied)
}
