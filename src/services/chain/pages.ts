import { navigation } from '@/services/navigation'
import type { Id } from '@/services/values/fields'

/** Shows whom a member knows. */
export const openLinkChain = (id: Id): Promise<void> => navigation.push('/pagesLink/index/index', { id })
