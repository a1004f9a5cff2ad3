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
  const told = shallowRef<readonly FieldFault<Form>[]>([])
  const faults = computed(() => Object.fromEntries(told.value) as FieldFaults<Form>)

  /** What stood in each of these fields when the member was told. */
  let written = new Map<keyof Form, string>()
  const textOf = (field: keyof Form) => JSON.stringify(toValue(form)?.[field]) ?? ''
  watch(
    () => told.value.filter(([field]) => textOf(field) === written.get(field)),
    (open) => open.length < told.value.length && (told.value = open),
  )

  /** Tells the first and shows all. Answers whether there are any. */
  function tellFault(...found: (FieldFault<Form> | undefined)[]): boolean {
    const all = found.filter((fault) => fault !== undefined)
    told.value = []
    if (!all[0]) return false
    feedback.toast(all[0][1])
    // What stands there already comes into view again.
    void nextTick(() => {
      written = new Map(all.map(([field]) => [field, textOf(field)]))
      told.value = all
    })
    return true
  }

  return { faults, tellFault }
}
