import { onMounted, reactive, toValue, watch, type MaybeRefOrGetter, type Ref } from 'vue'
import { currentMemberId } from '@/services/profile/memberId'
import { onUnload, usePage } from '@/shell/pages/page'
import { topPage } from '@/shell/pages/stack'
import { readSessionValue, writeSessionValue } from '@/shell/sessionValues'

/**
 * Phones throw the app away while a call or another app needs the room, and pages open anew for another member. This
 * keeps what was typed into a form until its writer leaves the page, and fills it in again.
 */
export function useKeptForm(
  form: MaybeRefOrGetter<object | undefined>,
  isUnsent: () => boolean,
  writer: Readonly<Ref<string>>,
): void {
  const { url } = usePage()
  const keyOf = (member: string) => `form ${member} ${url}`
  /** What each field held at first. */
  let begun: Map<string, string> | undefined

  function values(): object | undefined {
    const fields = toValue(form)
    return fields && reactive(fields)
  }

  function begin(fields: object | undefined): void {
    if (!fields || begun) return
    begun = new Map(Object.entries(fields).map(([name, value]) => [name, textOf(value)]))
    fillIn()
  }

  function fillIn(): void {
    Object.assign(values() ?? {}, JSON.parse(readSessionValue(keyOf(writer.value)) || '{}'))
  }

  function keep(): void {
    const fields = values()
    if (!begun || !fields) return
    const typed = Object.entries(fields).filter(([name, value]) => {
      const text = textOf(value)
      return text !== begun!.get(name) && !isOnPhone(text)
    })
    writeSessionValue(keyOf(writer.value), isUnsent() ? JSON.stringify(Object.fromEntries(typed)) : '')
  }

  // What the page's address or the server fills in comes first.
  onMounted(() => watch(values, begin, { immediate: true }))
  watch([values, isUnsent], keep, { deep: true })

  /** What a guest has typed becomes the member's; else they find their own. */
  watch(writer, (_, guest) => {
    writeSessionValue(keyOf(guest), '')
    if (isUnsent()) keep()
    else if (begun) fillIn()
  })

  onUnload(() => {
    const isOpenAnew = topPage()?.url === url
    if (!isOpenAnew && currentMemberId() === writer.value) writeSessionValue(keyOf(writer.value), '')
  })
}

const textOf = (value: unknown): string => JSON.stringify(value) ?? ''

/** The addresses of picked files end with the app. */
const isOnPhone = (text: string) => text.includes('"blob:')
