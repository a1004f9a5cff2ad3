import { onScopeDispose } from 'vue'
import { noteSession } from '@/services/sessionGeneration'

let forms = 0
let waiting: (() => unknown) | undefined

/** Tells the profile form of an edited education, as soon as it is there: after a reload it has to load first. */
export function returnEducation(tell: () => unknown): void {
  const isSameMember = noteSession()
  if (forms) tell()
  else waiting = () => isSameMember() && tell()
}

/** For the form, once it listens. */
export function useReturnedEducation(): void {
  forms++
  onScopeDispose(() => forms--)
  waiting?.()
  waiting = undefined
}
