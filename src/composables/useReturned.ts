import { noteSession } from '@/services/sessionGeneration'
import { usePage, type Page } from '@/shell/pages/page'
import { pageStack } from '@/shell/pages/stack'

/** What was chosen for pages whose form is still to come. */
const choices = new WeakMap<Page, () => unknown>()
/** Pages whose form is there. It can come while the page above is closing. */
const filledIn = new WeakSet<Page>()

/**
 * For a page on which something is chosen for the one below. That hears of it at once, or as soon as its form is there:
 * after a reload it is built only when it is reached, and may have to load.
 *
 *     const tellBelow = useReturn()
 *     tellBelow(() => emit('schoolList.chooseSchool', school))
 */
export function useReturn(): (tell: () => unknown) => void {
  const { levels } = pageStack
  const below = levels[levels.indexOf(usePage()) - 1]
  return (tell) => {
    // Whoever is told later takes it for an answer of their own.
    if (!below) return
    if (below.ready || filledIn.has(below)) return void tell()
    const isSameMember = noteSession()
    choices.set(below, () => isSameMember() && tell())
  }
}

export const hasReturned = (page: Page): boolean => choices.has(page)

/** To be called once a form is filled in, with what was typed before the reload too: the choice is newer. */
export function takeReturned(page: Page): void {
  filledIn.add(page)
  choices.get(page)?.()
  choices.delete(page)
}
