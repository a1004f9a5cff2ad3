import { leaveIfOnTop } from '@/services/navigation'
import { usePage } from '@/shell/pages/page'

/**
 * A page's way out after something that takes time, such as reading why. It leaves no other page, where the member has
 * gone on by themselves.
 */
export function useOwnExit(): (milliseconds?: number) => Promise<void> {
  const page = usePage()
  return async (milliseconds = 0) => {
    await new Promise((resolve) => setTimeout(resolve, milliseconds))
    await leaveIfOnTop(page)
  }
}
