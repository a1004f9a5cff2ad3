import { reactive } from 'vue'
import { vi } from 'vitest'
import { usePage, type Page } from '@/shell/pages/page'
import { memoryHistory, openPages } from '@/shell/pages/testing'
import type { CardPage, CardState } from './context'

type Writable<T> = { -readonly [K in keyof T]: T[K] }

/** Opens a page with one concern of the card on it; its viewer is member 3, who owns the card. */
export async function openConcern<Concern>(use: (page: CardPage) => Concern, given: Partial<CardState> = {}) {
  const own = { isOwner: true, ownerId: '3', isGone: false, activeTab: 'card' }
  const state = reactive({ ...own, ...given }) as Writable<CardState>
  const ask = vi.fn<CardPage['ask']>(async () => true)
  const shareContent = vi.fn<CardPage['shareContent']>()
  const report = vi.fn(async () => 1)
  const page = { state, ask, shareContent, visits: { report }, signIn: { gate: (action: () => unknown) => action() } }
  let concern!: Concern
  let shellPage!: Page
  const card = {
    setup() {
      shellPage = usePage()
      concern = use(page as unknown as CardPage)
      return () => null
    },
  }
  await openPages({ entry: {}, card }, { history: memoryHistory(['/entry', '/card']) })
  return { concern, state, ask, shareContent, report, shellPage }
}
