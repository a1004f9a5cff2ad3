import { computed, nextTick, shallowRef, toValue, watch, type MaybeRefOrGetter } from 'vue'
import { feedback } from '@/services/feedback/feedback'

/** What keeps a form from being sent, and the field that it is about. */
export type FieldFault<Form> = readonly [field: keyof Form, text: string, ...more: unknown[]]

export type FieldFaults<Form> = Partial<Record<keyof Form, string>>

/**
 * Tells what is wrong with a form, and shows it at its field until that is changed:
 *
 *     const { faults, tellFault } = useFieldFault(form)
 *     if (tellFault(missingIn(form))) return
 *     // <AppFormRow v-model="form.name" label="姓名" :error="faults.name" />
 */
export function useFieldFault<Form extends object>(form: MaybeRefOrGetter<Form | undefined>) {
  const told = shallowRef<FieldFault<Form>>()
  const faults = computed(() => (told.value ? { [told.value[0]]: told.value[1] } : {}) as FieldFaults<Form>)

  /** The field as it is, while something is said of it. */
  const written = () => told.value && (JSON.stringify(toValue(form)?.[told.value[0]]) ?? '')
  watch(written, (now, before) => {
    if (before !== undefined && now !== undefined) told.value = undefined
  })

  /** Answers whether there is one. */
  function tellFault(fault: FieldFault<Form> | undefined): boolean {
    told.value = undefined
    if (!fault) return false
    feedback.toast(fault[1])
    // Where it stands already, it comes into view again.
    void nextTick(() => (told.value = fault))
    return true
  }

  return { faults, tellFault }
}
