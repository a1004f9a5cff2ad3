import { onScopeDispose, watch, type Ref } from 'vue'
import { usePage } from '@/shell/pages/page'

/** Pages need as long to slide in. */
const delay = 300

/** Scrolls to the row that the link to the page names, once the form is there. */
export function useWantedRow(root: Readonly<Ref<HTMLElement | null>>): void {
  const { action } = usePage().query
  let timer: ReturnType<typeof setTimeout> | undefined

  function scroll(): void {
    const rows = [...(root.value?.querySelectorAll('[id]') ?? [])]
    rows.find(({ id }) => id === action)?.scrollIntoView({ behavior: 'smooth' })
  }

  if (action) watch(root, () => (timer = setTimeout(scroll, delay)), { once: true })
  onScopeDispose(() => clearTimeout(timer))
}
