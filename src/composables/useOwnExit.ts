import { leaveIfOnTop } from '@/services/navigation'
import { usePage } from '@/shell/pages/page'

/**
 * Leaves the page after so many milliseconds, in which the member can read a message. Does nothing if they have gone on
 * to another page by then.
 */
export function useOwnExit(): (milliseconds?: number) => Promise<void> {
  const page = usePage()
  return async (milliseconds = 0) => {
    await new Promise((resolve) => setTimeout(resolve, milliseconds))
    await leaveIfOnTop(page)
  }
}
