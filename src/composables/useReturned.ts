import { onMounted, onScopeDispose } from 'vue'
import { noteSession } from '@/services/sessionGeneration'

/** Forms that have some of their fields filled in on another page. */
type ReturnForm = 'educations' | 'goodNews'

const openForms: ReturnForm[] = []
const waiting = new Map<ReturnForm, () => unknown>()

/** Tells a form what was chosen for it, as soon as it is there: after a reload it comes only now, and may have to load. */
export function returnTo(form: ReturnForm, tell: () => unknown): void {
  const isSameMember = noteSession()
  if (openForms.includes(form)) tell()
  else waiting.set(form, () => isSameMember() && tell())
}

/** For the form, after `useTypedForm`: the choice is newer than what that fills in again. */
export function useReturned(form: ReturnForm): void {
  openForms.push(form)
  onScopeDispose(() => openForms.splice(openForms.indexOf(form), 1))
  onMounted(() => {
    waiting.get(form)?.()
    waiting.delete(form)
  })
}
