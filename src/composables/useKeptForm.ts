import { watch } from 'vue'
import { currentMemberId } from '@/services/profile/memberId'
import { onUnload, usePage } from '@/shell/pages/page'
import { readSessionValue, writeSessionValue } from '@/shell/sessionValues'

/**
 * Phones throw the app away while a call or another app needs the room. This keeps what was typed into a form without a
 * draft until the page is closed. Answers what fills it in again, to be called once the form has begun:
 *
 *     const restore = useKeptForm(() => form.value, () => isChanged.value && !isSending.value)
 *     onLoad(() => load().then(restore))
 */
export function useKeptForm(form: () => object | undefined, isUnsent: () => boolean): () => void {
  const key = `form ${currentMemberId()} ${usePage().url}`
  /** What each field held at first. */
  let begun: Map<string, string> | undefined

  function keep(): void {
    const values = form()
    if (!begun || !values) return
    const typed = Object.entries(values).filter(([name, value]) => {
      const text = textOf(value)
      return text !== begun!.get(name) && !isOnPhone(text)
    })
    writeSessionValue(key, isUnsent() ? JSON.stringify(Object.fromEntries(typed)) : '')
  }

  watch([form, isUnsent], keep, { deep: true })
  onUnload(() => writeSessionValue(key, ''))

  return () => {
    const values = form()
    if (!values || begun) return
    begun = new Map(Object.entries(values).map(([name, value]) => [name, textOf(value)]))
    Object.assign(values, JSON.parse(readSessionValue(key) || '{}'))
  }
}

const textOf = (value: unknown): string => JSON.stringify(value) ?? ''

/** The addresses of picked files end with the app. */
const isOnPhone = (text: string) => text.includes('"blob:')
