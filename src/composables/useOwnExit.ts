import { leavePage } from '@/services/navigation'
import { usePage } from '@/shell/pages/page'
import { topPage } from '@/shell/pages/stack'

/**
 * A page's way out after something that takes time, such as reading why. It leaves no other page, where the member has
 * gone on by themselves.
 */
export function useOwnExit(): (milliseconds?: number) => Promise<void> {
  const page = usePage()
  return async (milliseconds = 0) => {
    await new Promise((resolve) => setTimeout(resolve, milliseconds))
    if (topPage() === page) await leavePage()
  }
}
